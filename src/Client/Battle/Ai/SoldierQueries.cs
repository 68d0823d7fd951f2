using System.Diagnostics.CodeAnalysis;

namespace GameHost;

/// <summary>What the trees, the steering and the simple AI all ask.</summary>
internal static class SoldierQueries
{
    /// <summary>He is there, alive, and can be a target.</summary>
    public static bool IsValidTarget([NotNullWhen(true)] this CUnit? unit) => unit.IsAlive() && !unit.Unit_Void();

    /// <summary>He is striking or casting.</summary>
    public static bool IsAttackingOrCasting(this StatusManager status) => status.isInAction() || status.isInSequenceSkill();

    /// <summary>Something has happened to him that ends the movement of a skill.</summary>
    public static bool IsSkillMoveInterrupted(this CUnit unit) =>
        unit.UnitIsDead() || unit.Unmovable() || unit.Forbidden_magic() || unit.Immobilize();

    /// <summary>He is one of those who march on the gate; they follow its lane and never steer.</summary>
    public static bool FollowsGateLane(this CUnit unit) =>
        unit.m_camp == CampIds.Enemy && BattleResourcesManager.Instance.IsTowerDefence;
}
