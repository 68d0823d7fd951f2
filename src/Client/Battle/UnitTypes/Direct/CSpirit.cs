namespace GameHost;

/// <summary>Infantry from whose body a new unit is summoned half a second after its death.</summary>
public sealed class CSpirit : InfantryUnit
{
    private static readonly CombatBehaviourProfile Own = OnFoot with { DeliversAtEvenIntervals = true, ProjectilesAreHarmless = true };

    private readonly Resurgence resurgence;

    public CSpirit() =>
        resurgence = AddAbility(new Resurgence(PassiveResultsType.Result_Resurgence_Summon, summonDelay: 0.5f) { SummonsOnce = true });

    protected internal override CombatBehaviourProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => resurgence.Start(victim);
}
