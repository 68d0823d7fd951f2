namespace GameHost;

/// <summary>Rides assaults and raids, heals himself, and now and then answers a dodge with a passive.</summary>
public sealed class CUnicorn : CArmySurprise
{
    private static readonly UnitForm Own = Raider with
    {
        Regenerates = true,
        EvenIntervals = true,
        ArrivesFrom = Moves.Assault | Moves.Raid,
        StrikeSound = "20017500",
    };

    private readonly TimedPassive dodge;

    public CUnicorn() => dodge = Has(new TimedPassive
    {
        Type = PassiveResultsType.Result_ADD_UseSkill_With_Dodge,
        Match = PassiveMatch.First,
        StartsReady = true,
        WaitsForCue = true,
    });

    protected internal override UnitForm Form => Own;

    public override void DodgeCallback() => dodge.CastIfReady();

    protected override void OnReset() => dodge.MakeReady();
}
