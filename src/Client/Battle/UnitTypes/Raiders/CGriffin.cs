namespace GameHost;

/// <summary>His skills can leap from one soldier to the next like lightning, and each kill sets off a passive.</summary>
public sealed class CGriffin : CArmySurprise
{
    private static readonly CombatProfile Own = Raider with
    {
        StrikeClips = AttackClips.WithLeaderVariant,
        EvenIntervals = true,
        SummonMode = SummonMode.Always,
        ShowsCourse = true,
        ProjectilesAreHarmless = true,
        SuddenStrikeSound = "20004800",
    };

    private readonly ChainLightning lightning;
    private Passive thrill = Passive.None;

    public CGriffin() => lightning = Has(new ChainLightning());

    protected internal override CombatProfile Profile => Own;

    public override void UpdateStructDown(CUnit victim, int sid)
    {
        foreach (var result in thrill)
            CastPassive(result);
    }

    protected override void OnSetUp() => thrill = FindPassive(PassiveResultsType.Result_ADD_ATK_SPEED, filter: Passive.CountsKills);

    protected override void Deliver(in AimedEntry aimed)
    {
        if (aimed.Entry._trajectory == (int)Trajectory.Link)
            lightning.Throw(aimed);
        else
            base.Deliver(aimed);
    }
}
