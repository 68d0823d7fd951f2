namespace GameHost;

/// <summary>The raiders: they fight by hand, and their skills carry them into the enemy.</summary>
public abstract class CArmySurprise : UnitType
{
    protected static UnitForm Raider { get; } = new() { LearnsProfession = true, StrikesThrough = true };
}
