namespace GameHost;

/// <summary>Great beasts without an army kind: melee units without skill effects, whose casts with jumps last until the landing.</summary>
public abstract class Beast : CombatUnit
{
    protected static CombatProfile Brute { get; } = new()
    {
        LearnsProfession = true,
        StrikeClips = AttackClips.WithLeaderVariant,
        AdditionMode = AdditionSkillMode.NoEntry,
        CountsKillsPerCast = true,
        NeedsLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesThatHoldCast = SkillMoves.Jumps,
    };
}
