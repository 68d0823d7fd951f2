namespace GameHost;

/// <summary>Army kind of the casters: they throw magic balls and summon, and their pending hits land even after their death.</summary>
public abstract class CArmyMagic : SoldierBase
{
    protected static CombatBehaviourProfile Caster { get; } = new()
    {
        AttackShot = ProjectileFlightProfile.MagicBall(speed: 20, angle: 20, follows: true),
        SkillShot = ProjectileFlightProfile.MagicBall(speed: 20, angle: 0, follows: false),
        SummonMode = SummonCastMode.Always,
        ShowsVisualEffects = true,
        HitsSurviveDeath = true,
    };

    /// <summary>Profile of most casters. Their skills can target all soldiers in the caster's deployment row.</summary>
    protected static CombatBehaviourProfile Mage { get; } = Caster with
    {
        CanActDuringCastWithoutClip = true,
        DeliveryMethods = new() { [Trajectory.HorizontalEmbattle] = FormationSlotSkillDelivery.Row },
    };
}
