namespace GameHost;

/// <summary>The great beasts belong to no army kind. They fight by hand, show no courses, and their jumps last until they land.</summary>
public abstract class Beast : UnitType
{
    protected static UnitForm Brute { get; } = new()
    {
        LearnsProfession = true,
        StrikeClips = Clips.WithFlourish,
        Addition = Addition.NoEntry,
        CountsKillsPerCast = true,
        NeedsLivingTarget = true,
        HarmlessFlyers = true,
        CastAwaits = Moves.Jumps,
    };
}
