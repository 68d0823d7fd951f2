using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Charges through the enemy's ranks until somebody stops him, his drive is spent, or nobody is left before him.</summary>
public sealed class HeroFindSuddenStrikePath : ChargeMove
{
    private const float CheckInterval = 0.2f;
    private const float DriveAfterContact = 3f;
    private const float ReachBeyondBody = 1f;
    private const float MinTime = 0.000001f;

    private float checkdelayTime = CheckInterval;
    private float remainingTime;

    /// <summary>He may have been placed at the edge of the field; for so long it does not stop him.</summary>
    private float collisionWallStartTime = 3f;

    protected override void Setup()
    {
        base.Setup();
        remainingTime = DriveAfterContact;
    }

    protected override BehaviourStatus Act()
    {
        if (checkdelayTime >= MinTime)
            checkdelayTime -= Time.Delta;
        else if (IsOver())
            return End();
        if (collisionWallStartTime >= MinTime)
            collisionWallStartTime -= Time.Delta;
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
        checkdelayTime = CheckInterval;
        return !HasEnemyAhead() || collisionWallStartTime <= MinTime && Unit.CheckNavmeshEdge();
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
