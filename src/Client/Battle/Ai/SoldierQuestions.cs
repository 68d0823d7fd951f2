using System.Diagnostics.CodeAnalysis;

namespace GameHost;

/// <summary>What the trees, the steering and the simple AI all ask.</summary>
internal static class SoldierQuestions
{
    /// <summary>He is there, alive, and can be a target.</summary>
    public static bool IsInPlay([NotNullWhen(true)] this CUnit? unit) => unit.IsAlive() && !unit.Unit_Void();

    /// <summary>He is striking or casting.</summary>
    public static bool IsBusy(this StatusManager status) => status.isInAction() || status.isInSequenceSkill();

    /// <summary>Something has happened to him that ends the movement of a skill.</summary>
    public static bool IsStoppedShort(this CUnit unit) =>
        unit.UnitIsDead() || unit.Unmovable() || unit.Forbidden_magic() || unit.Immobilize();

    /// <summary>He is one of those who march on the gate; they follow its lane and never steer.</summary>
    public static bool WalksTheLane(this CUnit unit) =>
        unit.m_camp == Camps.Enemy && BattleResourcesManager.Instance.IsTowerDefence;
}
