namespace GameHost;

/// <summary>Great beasts without an army kind: melee units without skill effects, whose casts with jumps last until the landing.</summary>
public abstract class Beast : SoldierBase
{
    protected static CombatProfile Brute { get; } = new()
    {
        LearnsProfession = true,
        StrikeClips = AttackClipNames.WithLeaderVariant,
        AdditionMode = AdditionSkillDeliveryScope.NoEntry,
        CountsKillsPerCast = true,
        NeedsLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesThatHoldCast = SkillMoveTypes.Jumps,
    };
}
