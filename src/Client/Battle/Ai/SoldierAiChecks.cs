using System.Diagnostics.CodeAnalysis;

namespace GameHost;

/// <summary>Unit checks shared by the behaviour trees, the steering and <see cref="SimpleAI"/>.</summary>
internal static class SoldierAiChecks
{
    /// <summary>Whether the unit exists, is alive and can be targeted. False for null.</summary>
    public static bool IsValidTarget([NotNullWhen(true)] this CUnit? unit) => unit.IsAlive() && !unit.Unit_Void();

    /// <summary>Whether the unit is currently performing a common attack or a skill.</summary>
    public static bool IsAttackingOrCasting(this StatusManager status) => status.isInAction() || status.isInSequenceSkill();

    /// <summary>Whether the unit must stop the movement of its skill, because it is dead, unable to move, silenced or rooted.</summary>
    public static bool IsSkillMoveInterrupted(this CUnit unit) =>
        unit.UnitIsDead() || unit.Unmovable() || unit.Forbidden_magic() || unit.Immobilize();

    /// <summary>
    /// Whether the unit is one of the enemies that attack the gate in a gate defence battle.
    /// They walk along a lane and do not use the steering.
    /// </summary>
    public static bool FollowsGateLane(this CUnit unit) =>
        unit.m_camp == CampIds.Enemy && BattleResourcesManager.Instance.IsTowerDefence;
}
