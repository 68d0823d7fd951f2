using Engine;

namespace GameHost;

/// <summary>Leaping unit with a passive that triggers once per wave when its hit points cross a threshold.</summary>
public sealed class CCrocodile : LeapingAssaultUnit
{
    private readonly HpThresholdCastAbility hpTrigger;

    public CCrocodile() =>
        hpTrigger = AddAbility(new HpThresholdCastAbility(HpThresholdRepeatMode.OncePerWave, CArmyDefensive.IsNotSoulHeart));

    protected internal override CombatBehaviourProfile Profile => Leaping;

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        hpTrigger.Check();
    }

    /// <summary>Ignores the screen shake events of its clips.</summary>
    public override void OnShakeCallBack(AnimationEvent clipEvent) { }
}
