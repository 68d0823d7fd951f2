using Engine;

namespace GameHost;

/// <summary>Base of the charges: the unit runs ahead and is notified of each enemy it touches.</summary>
public abstract class ChargeTaskBase : SoldierTaskWithSetup
{
    /// <summary>A charge ends after the unit has made no progress for this number of seconds.</summary>
    private const float StuckTimeout = 0.3f;

    private readonly Dictionary<uint, CUnit> found = [];
    private StuckDetector stuckDetector;

    /// <summary>
    /// Enemies that the unit has already hit in the current charge or, if it
    /// charges in hops, in the current hop. It hits each of them only once.
    /// </summary>
    protected HashSet<CUnit> Touched { get; } = [];

    /// <summary>Starts a charge: clears the list of enemies hit, which an interrupted charge leaves filled.</summary>
    protected override void Setup() => Touched.Clear();

    protected Dictionary<uint, CUnit>.ValueCollection EnemiesAround(float radius)
    {
        found.Clear();
        Unit.BFLogic!.CollectRound(Owner.Position.X, Owner.Position.Z, radius, found, CampIds.Other(Unit.m_camp));
        return found.Values;
    }

    protected bool IsFirstContact(CUnit enemy) => !enemy.UnitIsDead() && !Unit.Unit_Void() && !Touched.Contains(enemy);

    /// <summary>
    /// Whether the charging unit has been held in place for too long, by friends, rocks or the edge of the battlefield. Only counts time in
    /// which it makes this type of move. Call it in every step.
    /// </summary>
    protected bool IsStuck(MoveType move)
    {
        if (Steering.GetIsCurMoveType(move))
            return stuckDetector.IsStuck(Unit, StuckTimeout);
        ResetProgress();
        return false;
    }

    /// <summary>Restarts the timer that detects a stuck unit.</summary>
    protected void ResetProgress() => stuckDetector.Begin(Unit);

    /// <summary>Ends the charge: stops the unit, calls its handler for the end of a charge, and returns success.</summary>
    protected BehaviourStatus End()
    {
        Steering.Stop();
        Unit.SuddenStrikeCallbackEnd(Unit.CurSkillId, Unit, Owner.Position, -1, true);
        return BehaviourStatus.Success;
    }
}
