namespace GameHost;

/// <summary>Throws a ball at each of several enemies around him, and grows stronger with every troop that his side loses.</summary>
public sealed class CRavenMage : CArmyMagic
{
    private static readonly UnitForm Own = Caster with
    {
        SkillShot = Shot.MagicBall(speed: 20, angle: 20, follows: false),
        Carriers = new() { [Trajectory.MultipleBullet] = Volley.AllAround },
    };

    private readonly AttackStacks grief;

    public CRavenMage() => grief = Has(new AttackStacks(PassiveResultsType.Result_ADD_ATK));

    protected internal override UnitForm Form => Own;

    public override void TroopAllDead(int nCamp, int nRace, uint nTid)
    {
        if (nCamp == m_camp)
            grief.Add();
    }
}
