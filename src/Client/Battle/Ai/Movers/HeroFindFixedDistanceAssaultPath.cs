/*
 * Strings several hops together into one charge, with the contact list and the stuck check of the
 * base class. Act handles contacts first, then the end of the hop, then the start of the next. A
 * hop ends by its length, its time or because he is held up.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Charges in hops of a fixed length, each aimed anew at his target. An enemy can be touched once in every hop.</summary>
public sealed class HeroFindFixedDistanceAssaultPath : Charge
{
    /// <summary>A hop along the edge of the field might never have its length.</summary>
    private const float LongestHop = 4f;

    private float m_fixedDistance = 7f;
    private int m_maxAssaultTimes = 3;
    private float m_collisionRadius = 0.5f;
    private int m_curAssaultTimes;
    private Vector3 m_beginPos;
    private float hopTime;

    private bool IsLastHop => m_curAssaultTimes >= m_maxAssaultTimes;

    protected override void Begin()
    {
        // The base class forgets the enemies touched in an earlier charge. The position and time
        // are needed before the first hop, because Act measures them before it calls Hop.
        base.Begin();
        (m_beginPos, m_curAssaultTimes, hopTime) = (Owner.Position, 0, 0f);
        if (CurrentSkill is { } skill)
            (m_fixedDistance, m_maxAssaultTimes, m_collisionRadius) = (skill._assaultDistance, skill._assaultTimes, skill._collisionRadius);
    }

    protected override TreeStatus Act()
    {
        if (Unit.UnitIsDead())
            return End();
        // This comes before the test for the end of the hop, so that enemies met in its last step
        // still count for it.
        ReportContacts();
        hopTime += Time.Delta;
        if (Vector3.Distance(Owner.Position, m_beginPos) >= m_fixedDistance || hopTime >= LongestHop
            || IsHeldUp(MoveType.FixedDistanceAssault))
        {
            if (IsLastHop)
                return End();
            // An enemy who is still in reach is new again in the next step, so one who stays close
            // can be reported in each hop.
            Touched.Clear();
            Steering.Stop();
        }
        Unit.IsOpenRotate = false;
        if (!Steering.GetIsCurMoveType(MoveType.FixedDistanceAssault))
            Hop();
        return TreeStatus.Running;
    }

    private void ReportContacts()
    {
        // The loop runs over a dictionary that the base class reuses. Another call of
        // EnemiesAround inside it would refill that dictionary in the middle of the loop.
        foreach (var other in EnemiesAround(m_collisionRadius))
        {
            if (!IsNew(other))
                continue;
            Touched.Add(other);
            if (IsLastHop)
                Unit.SuddenStrikeCallbackLast(Unit.CurSkillId, other, other.Position, -1, true);
            else
                Unit.SuddenStrikeCallbackSuccess(Unit.CurSkillId, other, other.Position, -1, true);
        }
    }

    private void Hop()
    {
        Steering.OpenAIFindPath(MoveType.FixedDistanceAssault);
        (m_beginPos, hopTime) = (Owner.Position, 0f);
        // Without this, time and place left over from the last hop would count against the new
        // one, and he could be taken for held up too early.
        SetOut();
        Status.StopAction(true);
        if (CurrentSkill?._intervalActionList is { } clips && m_curAssaultTimes < clips.Count)
            Tree.StartRoutine(Status.PlayAction_IE(clips[m_curAssaultTimes].actionName, clips[m_curAssaultTimes].actionDelay));
        m_curAssaultTimes++;
    }
}
