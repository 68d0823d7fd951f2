namespace GameHost;

/// <summary>Throws a ball at each of several enemies around him, and grows stronger with every troop that his side loses.</summary>
public sealed class CRavenMage : CArmyMagic
{
    private static readonly CombatProfile Own = Caster with
    {
        SkillShot = ShotProfile.MagicBall(speed: 20, angle: 20, follows: false),
        DeliveryMethods = new() { [Trajectory.MultipleBullet] = ProjectileVolley.ShootAround },
    };

    private readonly AttackStacks grief;

    public CRavenMage() => grief = Has(new AttackStacks(PassiveResultsType.Result_ADD_ATK));

    protected internal override CombatProfile Profile => Own;

    public override void TroopAllDead(int nCamp, int nRace, uint nTid)
    {
        if (nCamp == m_camp)
            grief.Add();
    }
}
