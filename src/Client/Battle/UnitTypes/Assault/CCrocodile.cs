using Engine;

namespace GameHost;

/// <summary>Leaping unit with a passive that triggers once per wave when its hit points cross a threshold.</summary>
public sealed class CCrocodile : LeapingAssaultUnit
{
    private readonly HpThresholdCastAbility hpThresholdCast;

    public CCrocodile() =>
        hpThresholdCast = AddAbility(new HpThresholdCastAbility(HpThresholdRepeatMode.OncePerWave, CArmyDefensive.IsNotSoulHeart));

    protected internal override CombatBehaviourProfile Profile => Leaping;

    public override void HpChangeCallback()
    {
        base.HpChangeCallback();
        hpThresholdCast.Check();
    }

    /// <summary>Ignores the screen shake events of its clips.</summary>
    public override void OnShakeCallBack(AnimationEvent clipEvent) { }
}
