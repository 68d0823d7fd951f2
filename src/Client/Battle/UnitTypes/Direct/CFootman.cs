namespace GameHost;

/// <summary>Stands in for every kind that is not known. When he falls his dead skill goes off, or another rises from him.</summary>
public sealed class CFootman : Infantry
{
    private static readonly UnitForm Own = OnFoot with { FreeWithoutClip = true, Refusals = RefusalTexts.NamingTheSkill };

    private readonly Resurgence resurgence;
    private readonly DeadSkill deadSkill;

    public CFootman()
    {
        resurgence = Has(new Resurgence(PassiveResultsType.Result_Resurgence_Summon, summonDelay: 1.5f) { ImpactDelay = 0.1f });
        deadSkill = Has(new DeadSkill());
    }

    protected internal override UnitForm Form => Own;

    public override void UpdateSenderStatus(CUnit victim)
    {
        resurgence.Start(victim);
        deadSkill.Start(victim);
    }
}
