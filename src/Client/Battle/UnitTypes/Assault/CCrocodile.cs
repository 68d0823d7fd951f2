using Engine;

namespace GameHost;

/// <summary>Leaps, and once in each wave answers when his hit points cross a threshold.</summary>
public sealed class CCrocodile : LeapingAttacker
{
    private readonly HpTrigger trigger;

    public CCrocodile() => trigger = Has(new HpTrigger(Recurrence.OncePerWave, CArmyDefensive.IsNoSoulHeart));

    protected internal override CombatProfile Profile => Leaping;

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        trigger.Check();
    }

    /// <summary>His clips never shake the screen.</summary>
    public override void OnShakeCallBack(AnimationEvent sent) { }
}
