namespace GameHost;

/// <summary>Stands in for every kind that is not known. When he falls his dead skill goes off, or another rises from him.</summary>
public sealed class CFootman : Infantry
{
    private static readonly CombatProfile Own =
        OnFoot with { IsFreeWithoutClip = true, RefusalMessages = CastRefusalMessages.NamingTheSkill };

    private readonly Resurgence resurgence;
    private readonly DeathSkill deadSkill;

    public CFootman()
    {
        resurgence = Has(new Resurgence(PassiveResultsType.Result_Resurgence_Summon, summonDelay: 1.5f) { ImpactDelay = 0.1f });
        deadSkill = Has(new DeathSkill());
    }

    protected internal override CombatProfile Profile => Own;

    public override void UpdateSenderStatus(CUnit victim)
    {
        resurgence.Start(victim);
        deadSkill.Start(victim);
    }
}
