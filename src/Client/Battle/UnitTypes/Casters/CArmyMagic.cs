namespace GameHost;

/// <summary>The casters: they throw magic balls and summon, and what they have cast outlives them.</summary>
public abstract class CArmyMagic : UnitType
{
    protected static CombatProfile Caster { get; } = new()
    {
        AttackShot = ShotProfile.MagicBall(speed: 20, angle: 20, follows: true),
        SkillShot = ShotProfile.MagicBall(speed: 20, angle: 0, follows: false),
        SummonMode = SummonMode.Always,
        ShowsCourse = true,
        HitsSurviveDeath = true,
    };

    /// <summary>The most common caster, whose skills can reach his whole row of the formations.</summary>
    protected static CombatProfile Mage { get; } = Caster with
    {
        IsFreeWithoutClip = true,
        DeliveryMethods = new() { [Trajectory.HorizontalEmbattle] = FormationAreaDelivery.Row },
    };
}
