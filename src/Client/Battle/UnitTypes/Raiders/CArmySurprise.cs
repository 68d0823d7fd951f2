namespace GameHost;

/// <summary>The raiders: they fight by hand, and their skills carry them into the enemy.</summary>
public abstract class CArmySurprise : UnitType
{
    protected static CombatProfile Raider { get; } = new() { LearnsProfession = true, SuddenStrikeHitsAllTouched = true };

    /// <summary>A raider whose jumps last until he lands, and cool down from then on.</summary>
    protected static CombatProfile Leaper { get; } = Raider with { MovesThatHoldCast = SkillMoves.Jumps, LandingRestartsCooldown = true };
}
