namespace GameHost;

/// <summary>His skills can leap from one soldier to the next like lightning, and each kill sets off a passive.</summary>
public sealed class CGriffin : CArmySurprise
{
    private static readonly UnitForm Own = Raider with
    {
        StrikeClips = Clips.WithFlourish,
        EvenIntervals = true,
        Summoning = Summoning.Always,
        ShowsCourse = true,
        HarmlessFlyers = true,
        StrikeSound = "20004800",
    };

    private readonly ChainLightning lightning;
    private Passive thrill = Passive.None;

    public CGriffin() => lightning = Has(new ChainLightning());

    protected internal override UnitForm Form => Own;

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
