namespace GameHost;

/// <summary>
/// Casts a passive by the clock, and with a skill the passives attached to it. His skills can reach the places around his own.
/// </summary>
public sealed class CNaturesProphet : CArmyMagic
{
    private static readonly CombatProfile Own = Caster with
    {
        AttackShot = ShotProfile.MagicBall(speed: 20, angle: 0, follows: true),
        DeliveryMethods = new() { [Trajectory.SelfAroundEmbattle] = FormationAreaDelivery.Cross },
    };

    public CNaturesProphet() => Has(new TimedPassive { StartsReady = true });

    protected internal override CombatProfile Profile => Own;

    protected override void StartEntries(in SkillCast cast)
    {
        base.StartEntries(cast);
        if (!cast.IsAddition && cast.Type != SkillsType.Summon_Skill)
            AttachedEntries.Start(this, cast.Skill, cast.Target);
    }
}
