namespace GameHost;

/// <summary>Rides assaults and raids, heals himself, and now and then answers a dodge with a passive.</summary>
public sealed class CUnicorn : CArmySurprise
{
    private static readonly CombatProfile Own = Raider with
    {
        Regenerates = true,
        EvenIntervals = true,
        MovesWithArrivalClip = SkillMoves.Assault | SkillMoves.Raid,
        SuddenStrikeSound = "20017500",
    };

    private readonly TimedPassive dodge;

    public CUnicorn() => dodge = Has(new TimedPassive
    {
        Type = PassiveResultsType.Result_ADD_UseSkill_With_Dodge,
        Match = PassiveMatchMode.First,
        StartsReady = true,
        WaitsForTrigger = true,
    });

    protected internal override CombatProfile Profile => Own;

    public override void DodgeCallback() => dodge.CastIfReady();

    protected override void OnReset() => dodge.MakeReady();
}
