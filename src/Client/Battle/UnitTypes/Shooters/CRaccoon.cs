namespace GameHost;

/// <summary>
/// A passive of his comes whenever he has been left in peace for a while; each wound sets off another, and begins that while anew.
/// </summary>
public sealed class CRaccoon : CArmyShoot
{
    private static readonly CombatProfile Own = Shooter(ShotProfile.Bullet(speed: 40, angle: 2));

    private readonly TimedPassive calm;
    private Passive fright = Passive.None;

    public CRaccoon() => calm = Has(new TimedPassive());

    protected internal override CombatProfile Profile => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        foreach (var result in fright)
        {
            CastPassive(result);
            calm.Restart();
        }
    }

    protected override void OnSetUp() => fright = FindPassive(PassiveResultsType.Restul_ADD_CleanAttribute, PassiveMatchMode.Last);
}
