using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Charges through the enemy until a stronger unit stops it, its time after the first hit runs out, or no enemy is ahead.
/// </summary>
public sealed class HeroFindSuddenStrikePath : ChargeTaskBase
{
    private const float CheckInterval = 0.2f;

    /// <summary>
    /// Seconds that a charge continues after its first hit. Only the steps in which the unit checks for contact with enemies are counted.
    /// </summary>
    private const float SecondsAfterContact = 3f;

    private const float ReachBeyondBody = 1f;
    private const float MinTime = 0.000001f;

    private float secondsToCheck = CheckInterval;
    private float remainingTime;

    /// <summary>
    /// Remaining seconds in which the edge of the battlefield does not end a charge, since units may start there. It only decreases during
    /// charges, and is never reset.
    /// </summary>
    private float edgeGraceSeconds = 3f;

    protected override void Setup()
    {
        base.Setup();
        remainingTime = SecondsAfterContact;
    }

    protected override BehaviourStatus Act()
    {
        if (secondsToCheck >= MinTime)
            secondsToCheck -= Time.Delta;
        else if (IsOver())
            return End();
        if (edgeGraceSeconds >= MinTime)
            edgeGraceSeconds -= Time.Delta;
        if (Unit.IsSkillMoveInterrupted() || Unit.Unit_Void() || IsStuck(MoveType.SuddenStrike))
            return End();
        if (Status.CanFindPathTarget())
        {
            Unit.IsOpenRotate = false;
            Steering.EnsureMoving(MoveType.SuddenStrike);
        }
        return BehaviourStatus.Running;
    }

    private bool IsOver()
    {
        if (Touched.Count > 0 && (remainingTime -= Time.Delta) <= 0f || RunsIntoStronger())
            return true;
        secondsToCheck = CheckInterval;
        return !HasEnemyAhead() || edgeGraceSeconds <= MinTime && Unit.CheckNavmeshEdge();
    }

    private bool RunsIntoStronger()
    {
        foreach (var other in EnemiesAround(Unit.m_collisionRadius + ReachBeyondBody))
        {
            if (!IsFirstContact(other) || !IsAhead((other.Position - Owner.Position) with { Y = 0f }))
                continue;
            Touched.Add(other);
            Unit.SuddenStrikeCallbackSuccess(Unit.CurSkillId, other, other.Position, -1, true);
            if (other.m_numbering == (int)Army_Type.Army_Defensive || Unit.m_moveCollision < other.m_moveCollision)
                return true;
        }
        return false;
    }

    private bool HasEnemyAhead()
    {
        foreach (var other in Unit.BFLogic!.GetBattleUnitMap().Values)
            if (other.m_camp != Unit.m_camp && other.IsValidTarget() && IsAhead(other.Position - Owner.Position))
                return true;
        return false;
    }

    private bool IsAhead(Vector3 direction) => Vector3.Dot(direction, Owner.Forward) >= 0f;
}
