/*
 * Each step counts the timers down, ends the charge if something stops or holds him, and otherwise
 * keeps the steering on the sudden strike. Only when the check pause has run out does it look for
 * contacts, enemies ahead and the field's edge. Enemies he meets are struck and entered in
 * Touched, and the drive is used up only while Touched is not empty.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Charges through the enemy's ranks until somebody stops him, his drive is spent, or nobody is left before him.</summary>
public sealed class HeroFindSuddenStrikePath : Charge
{
    private const float CheckPause = 0.2f;
    private const float DriveAfterContact = 3f;
    private const float ReachBeyondBody = 1f;
    private const float NoTime = 0.000001f;

    private float checkdelayTime = CheckPause;
    private float leftTime;

    /// <summary>He may have been placed at the edge of the field; for so long it does not stop him.</summary>
    private float collisionWallStartTime = 3f;

    protected override void Begin()
    {
        base.Begin();
        leftTime = DriveAfterContact;
    }

    protected override TreeStatus Act()
    {
        if (checkdelayTime >= NoTime)
            checkdelayTime -= Time.Delta;
        else if (IsOver())
            return End();
        if (collisionWallStartTime >= NoTime)
            collisionWallStartTime -= Time.Delta;
        if (Unit.IsStoppedShort() || Unit.Unit_Void() || IsHeldUp(MoveType.SuddenStrike))
            return End();
        if (Status.CanFindPathTarget())
        {
            Unit.IsOpenRotate = false;
            Steering.Keep(MoveType.SuddenStrike);
        }
        return TreeStatus.Running;
    }

    private bool IsOver()
    {
        // RunsIntoStronger also strikes whom it finds, so nobody more is hit once the drive is
        // spent.
        if (Touched.Count > 0 && (leftTime -= Time.Delta) <= 0f || RunsIntoStronger())
            return true;
        checkdelayTime = CheckPause;
        return !HasEnemyAhead() || collisionWallStartTime <= NoTime && Unit.CheckNavmeshEdge();
    }

    private bool RunsIntoStronger()
    {
        foreach (var other in EnemiesAround(Unit.m_collisionRadius + ReachBeyondBody))
        {
            // Height is dropped, so that a slope does not decide who is ahead.
            if (!IsNew(other) || !IsAhead((other.Position - Owner.Position) with { Y = 0f }))
                continue;
            Touched.Add(other);
            Unit.SuddenStrikeCallbackSuccess(Unit.CurSkillId, other, other.Position, -1, true);
            // The blow lands before this test, so even the one who stops him is hit. Equal
            // strength does not stop him: 5 against 5 runs on, 5 against 6 ends.
            if (other.m_numbering == (int)Army_Type.Army_Defensive || Unit.m_moveCollision < other.m_moveCollision)
                return true;
        }
        return false;
    }

    private bool HasEnemyAhead()
    {
        foreach (var other in Unit.BFLogic!.GetBattleUnitMap().Values)
            if (other.m_camp != Unit.m_camp && other.IsInPlay() && IsAhead(other.Position - Owner.Position))
                return true;
        return false;
    }

    /// <summary>
    /// Exactly beside him, at a product of 0, still counts as ahead.
    /// </summary>
    private bool IsAhead(Vector3 way) => Vector3.Dot(way, Owner.Forward) >= 0f;
}
