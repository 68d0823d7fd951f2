/*
 * Runs a charge as a series of hops, counted by curAssaultTimes. Setup takes the limits from the
 * current skill. Each Act then reports the enemies in reach, tests whether the hop is over, and
 * calls Hop whenever the unit is not in its assault move, which also starts the first hop. When a
 * hop is over and it was the last one, End finishes the task.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Charges in hops of a fixed length, each aimed at the current target. A hop can hit each enemy once.</summary>
public sealed class HeroFindFixedDistanceAssaultPath : ChargeTaskBase
{
    /// <summary>
    /// Seconds after which a hop ends, even if it has not reached its full length. The edge of the battlefield can prevent that.
    /// </summary>
    private const float MaxHopSeconds = 4f;

    /// <summary>
    /// Setup overwrites these three values with those of the current skill. Without a skill, they
    /// stay as they are.
    /// </summary>
    private float fixedDistance = 7f;
    private int maxAssaultTimes = 3;
    private float collisionRadius = 0.5f;
    private int curAssaultTimes;
    private Vector3 beginPos;
    private float hopTime;

    /// <summary>
    /// Hop raises the counter as it starts a hop, so this already holds while the last one runs:
    /// with 3 hops, it turns true when the third begins.
    /// </summary>
    private bool IsLastHop => curAssaultTimes >= maxAssaultTimes;

    protected override void Setup()
    {
        base.Setup();
        beginPos = Owner.Position;
        curAssaultTimes = 0;
        hopTime = 0f;
        if (CurrentSkill is { } skill)
        {
            fixedDistance = skill._assaultDistance;
            maxAssaultTimes = skill._assaultTimes;
            collisionRadius = skill._collisionRadius;
        }
    }

    protected override BehaviourStatus Act()
    {
        if (Unit.UnitIsDead())
            return End();
        ReportContacts();
        hopTime += Time.Delta;
        if (Vector3.Distance(Owner.Position, beginPos) >= fixedDistance || hopTime >= MaxHopSeconds
            || IsStuck(MoveType.FixedDistanceAssault))
        {
            if (IsLastHop)
                return End();
            // The next hop may hit the same enemies again. Stopping ends the assault move, so that
            // the check below can start that hop in this same step.
            Touched.Clear();
            Steering.Stop();
        }
        Unit.IsOpenRotate = false;
        if (!Steering.GetIsCurMoveType(MoveType.FixedDistanceAssault))
            Hop();
        return BehaviourStatus.Running;
    }

    private void ReportContacts()
    {
        foreach (var other in EnemiesAround(collisionRadius))
        {
            if (!IsFirstContact(other))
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
        (beginPos, hopTime) = (Owner.Position, 0f);
        ResetProgress();
        Status.StopAction(true);
        // The counter still holds the number of earlier hops here, so the first hop plays clip 0.
        // If the list has no entry for a hop, the unit moves without a new clip.
        if (CurrentSkill?._intervalActionList is { } clips && curAssaultTimes < clips.Count)
            Tree.StartRoutine(Status.PlayAction_IE(clips[curAssaultTimes].actionName, clips[curAssaultTimes].actionDelay));
        curAssaultTimes++;
    }
}
