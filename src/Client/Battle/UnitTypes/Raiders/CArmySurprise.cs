namespace GameHost;

/// <summary>The raiders: they fight by hand, and their skills carry them into the enemy.</summary>
public abstract class CArmySurprise : UnitType
{
    protected static UnitForm Raider { get; } = new() { LearnsProfession = true, StrikesThrough = true };

    /// <summary>A raider whose jumps last until he lands, and cool down from then on.</summary>
    protected static UnitForm Leaper { get; } = Raider with { CastAwaits = Moves.Jumps, LandingRestartsCooldown = true };
}
