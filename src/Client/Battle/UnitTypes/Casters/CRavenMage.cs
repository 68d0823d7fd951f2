namespace GameHost;

/// <summary>Caster whose skills throw balls at several enemies around it. Its attack grows with every troop that its camp loses.</summary>
public sealed class CRavenMage : CArmyMagic
{
    private static readonly CombatBehaviourProfile Own = Caster with
    {
        SkillShot = ProjectileFlightProfile.MagicBall(speed: 20, angle: 20, follows: false),
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = MultiTargetShotSkillDelivery.ShootAround },
    };

    private readonly AttackBonusStacksAbility attackBonusStacks;

    public CRavenMage() => attackBonusStacks = AddAbility(new AttackBonusStacksAbility(PassiveResultsType.Result_ADD_ATK));

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void TroopAllDead(int nCamp, int nRace, uint nTid)
    {
        if (nCamp == m_camp)
            attackBonusStacks.Add();
    }
}
