namespace GameHost;

/// <summary>Hardly has he fallen when another rises from him.</summary>
public sealed class CSpirit : Infantry
{
    private static readonly CombatProfile Own = OnFoot with { EvenIntervals = true, ProjectilesAreHarmless = true };

    private readonly Resurgence resurgence;

    public CSpirit() =>
        resurgence = Has(new Resurgence(PassiveResultsType.Result_Resurgence_Summon, summonDelay: 0.5f) { SummonsOnce = true });

    protected internal override CombatProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim) => resurgence.Start(victim);
}
