namespace GameHost;

/// <summary>Shooter that casts a passive after a time without being hit. Each hit triggers another passive and restarts the time.</summary>
public sealed class CRaccoon : CArmyShoot
{
    private static readonly CombatBehaviourProfile Own = Shooter(ProjectileFlightProfile.Bullet(speed: 40, angle: 2));

    private readonly CooldownPassiveAbility calm;
    private Passive fright = Passive.None;

    public CRaccoon() => calm = AddAbility(new CooldownPassiveAbility());

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateHiterCallback(CUnit sender, WarriorType nTypeS, int skillId)
    {
        foreach (var result in fright)
        {
            CastPassiveInResponse(result, this);
            calm.Restart();
        }
    }

    protected override void OnSetUp() =>
        fright = FindPassive(PassiveResultsType.Restul_ADD_CleanAttribute, PassiveResultSelectionMode.Last);
}
