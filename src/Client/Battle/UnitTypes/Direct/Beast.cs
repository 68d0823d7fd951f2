namespace GameHost;

/// <summary>The great beasts belong to no army kind. They fight by hand, show no courses, and their jumps last until they land.</summary>
public abstract class Beast : UnitType
{
    protected static CombatProfile Brute { get; } = new()
    {
        LearnsProfession = true,
        StrikeClips = AttackClips.WithLeaderVariant,
        AdditionMode = AdditionMode.NoEntry,
        CountsKillsPerCast = true,
        NeedsLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesThatHoldCast = SkillMoves.Jumps,
    };
}
