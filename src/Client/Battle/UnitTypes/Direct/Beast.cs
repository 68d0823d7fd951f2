namespace GameHost;

/// <summary>Great beasts without an army kind: melee units without skill effects, whose casts with jumps last until the landing.</summary>
public abstract class Beast : SoldierBase
{
    protected static CombatProfile Brute { get; } = new()
    {
        LearnsProfessionalSkill = true,
        StrikeClips = AttackClipNames.WithLeaderVariant,
        AdditionScope = AdditionSkillDeliveryScope.NoEntry,
        ResetsKillCountsPerCast = true,
        HitsNeedLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesThatExtendCast = SkillMoveTypes.Jumps,
    };
}
