namespace GameHost;

/// <summary>Great beasts without an army kind: melee units without skill effects, whose casts with jumps last until the landing.</summary>
public abstract class GreatBeastUnit : SoldierBase
{
    protected static CombatBehaviourProfile Brute { get; } = new()
    {
        LearnsProfessionalSkill = true,
        StrikeClips = AttackClipNames.WithLeaderVariant,
        AdditionEffectSelection = AdditionEffectSelectionMode.None,
        ResetsKillCountsPerCast = true,
        HitsNeedLivingTarget = true,
        ProjectilesAreHarmless = true,
        MovesThatExtendCast = SkillMoveTypeSet.Jumps,
    };
}
