using Engine;

namespace GameHost;

/// <summary>Base of the charges: the unit runs ahead and is notified of each enemy it touches.</summary>
public abstract class ChargeMove : TaskWithSetup
{
    /// <summary>Seconds without progress after which a charge ends.</summary>
    private const float StuckTimeout = 0.3f;

    private readonly Dictionary<uint, CUnit> found = [];
    private StuckDetector stuckDetector;

    /// <summary>Enemies that have been hit and are not to be hit again.</summary>
    protected HashSet<CUnit> Touched { get; } = [];

    /// <summary>Clears the touched enemies, which an interrupted charge leaves behind.</summary>
    protected override void Setup() => Touched.Clear();

    protected Dictionary<uint, CUnit>.ValueCollection EnemiesAround(float radius)
    {
        found.Clear();
        Unit.BFLogic!.CollectRound(Owner.Position.X, Owner.Position.Z, radius, found, CampIds.Other(Unit.m_camp));
        return found.Values;
    }

    protected bool IsFirstContact(CUnit enemy) => !enemy.UnitIsDead() && !Unit.Unit_Void() && !Touched.Contains(enemy);

    /// <summary>Whether the unit runs but friends, rocks or the edge of the battlefield hold it in place. Call it in every step.</summary>
    protected bool IsStuck(MoveType move)
    {
        if (Steering.GetIsCurMoveType(move))
            return stuckDetector.IsStuck(Unit, StuckTimeout);
        ResetProgress();
        return false;
    }

    /// <summary>Starts measuring progress from the current position.</summary>
    protected void ResetProgress() => stuckDetector.Begin(Unit);

    /// <summary>Stops the unit and notifies it that the charge has ended.</summary>
    protected BehaviourStatus End()
    {
        Steering.Stop();
        Unit.SuddenStrikeCallbackEnd(Unit.CurSkillId, Unit, Owner.Position, -1, true);
        return BehaviourStatus.Success;
    }
}
