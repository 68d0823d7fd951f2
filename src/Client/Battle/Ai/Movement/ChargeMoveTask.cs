using Engine;

namespace GameHost;

/// <summary>Base of the charges: the unit runs ahead and is notified of each enemy it touches.</summary>
public abstract class ChargeMoveTask : SoldierTaskWithSetup
{
    /// <summary>Seconds without progress after which a charge ends.</summary>
    private const float StuckTimeout = 0.3f;

    private readonly Dictionary<uint, CUnit> found = [];
    private StuckDetector stuckDetector;

    /// <summary>Enemies that the current charge has hit. It does not hit them again.</summary>
    protected HashSet<CUnit> Touched { get; } = [];

    /// <summary>Starts a new charge with no enemies hit. An interrupted charge leaves its list behind.</summary>
    protected override void Setup() => Touched.Clear();

    protected Dictionary<uint, CUnit>.ValueCollection EnemiesAround(float radius)
    {
        found.Clear();
        Unit.BFLogic!.CollectRound(Owner.Position.X, Owner.Position.Z, radius, found, CampIds.Other(Unit.m_camp));
        return found.Values;
    }

    protected bool IsFirstContact(CUnit enemy) => !enemy.UnitIsDead() && !Unit.Unit_Void() && !Touched.Contains(enemy);

    /// <summary>
    /// Whether friends, rocks or the edge of the battlefield have held the unit in place for too long during this kind of move. Call it in
    /// every step.
    /// </summary>
    protected bool IsStuck(MoveType move)
    {
        if (Steering.GetIsCurMoveType(move))
            return stuckDetector.IsStuck(Unit, StuckTimeout);
        ResetProgress();
        return false;
    }

    /// <summary>Restarts the check for a stuck unit at its current position.</summary>
    protected void ResetProgress() => stuckDetector.Begin(Unit);

    /// <summary>Stops the unit, notifies it that the charge has ended, and returns success.</summary>
    protected BehaviourStatus End()
    {
        Steering.Stop();
        Unit.SuddenStrikeCallbackEnd(Unit.CurSkillId, Unit, Owner.Position, -1, true);
        return BehaviourStatus.Success;
    }
}
