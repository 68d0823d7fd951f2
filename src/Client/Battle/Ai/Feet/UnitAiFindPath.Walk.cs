using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The ordinary walk: straight at the target, or around the friends who stand in the way.</summary>
public sealed partial class UnitAiFindPath
{
    private const float SearchAttackMaxTime = 0.75f;
    private const float NoTurn = 0.0001f;

    private static readonly Fan Glances = new([0f, -18f, 18f, 90f, -90f]);

    /// <summary>While he moves, whoever stands less firmly than this gives way to him.</summary>
    internal int Push => Walk.IsShouldering ? int.MaxValue : unit.m_moveCollision;

    private void WalkTo(CUnit target)
    {
        if (unit.AI!.IsInAttackDistance(true))
            return;
        if (unit.m_ghost)
        {
            GoStraightAt(target);
            return;
        }
        if (Walk.TurnToHeading <= NoTurn)
            Walk.Heading = ChooseHeading(target);
        Walk.TurnToTarget = 0f;
        Turn.Step(Owner, Walk.Heading, ref Walk.TurnToHeading, TurnRate);
        if (unit.CurTargetUnit == target || !unit.AI.IsInAttackDistance(true))
            Move(Owner.Forward);

        if (Walk.SinceSearch >= SearchAttackMaxTime)
            TakeNearerTarget();
        else
            Walk.SinceSearch += Time.Delta;
    }

    private Quaternion ChooseHeading(CUnit target)
    {
        var lookout = new Lookout(unit) { SeesRock = Walk.IsNearRock == true };
        var way = Walk.WayAround ?? (target.Position - Owner.Position).OnGround();
        if (lookout.IsWayClear(way, Walk.WayAround is null ? Walk.Reach : 0f))
            return Yaw.RotationOf(Walk.IsShouldering ? lookout.PastFriendAhead(way) : way);

        var facing = Owner.Forward.OnGround();
        var toTarget = Yaw.Between(facing, way);
        var offset = FindOtherEnemy(lookout, facing, ref toTarget) ?? Detour.Find(lookout, facing, toTarget);
        return Yaw.RotationOf(Yaw.Turned(facing, offset));
    }

    /// <summary>
    /// Looks ahead and to both sides for an enemy to whom the way is free, and tells how far to turn for him. One who is more
    /// straight ahead than the target becomes the target even if the way to him is not; <paramref name="toTarget"/> is then his angle.
    /// Around a rock the target stays, or he would turn back at each corner.
    /// </summary>
    private float? FindOtherEnemy(in Lookout lookout, Vector2 facing, ref float toTarget)
    {
        var seen = new Lookout.Sightings<CUnit>();
        lookout.FindEnemies(Glances.Around(facing, stackalloc Vector2[Glances.Count]), seen);
        for (var glance = 0; glance < Glances.Count; glance++)
        {
            if (seen[glance] is not { } enemy)
                continue;
            var offset = Glances[glance];
            if (lookout.IsWayFreeTo(enemy))
            {
                unit.CurTargetUnit = enemy;
                return offset;
            }
            if (Walk.WayAround is null && MathF.Abs(offset) < MathF.Min(MathF.Abs(toTarget), 90f))
                (unit.CurTargetUnit, toTarget) = (enemy, offset);
        }
        return null;
    }

    /// <summary>He does not walk past an enemy whom he could strike.</summary>
    private void TakeNearerTarget()
    {
        Walk.SinceSearch = 0f;
        var (place, target) = (Owner.Position, unit.CurTargetUnit!);
        var reach = unit.m_attackDistance + unit.m_radius;
        var around = unit.BFLogic.TakeScratchMap();
        unit.BFLogic.CollectRound(place.X, place.Z, reach, around, Camps.Other(unit.m_camp));
        var nearest = Vector3.DistanceSquared(place, target.Position);
        foreach (var enemy in around.Values)
        {
            if (enemy == target)
                break;
            var distance = Vector3.DistanceSquared(place, enemy.Position);
            if (distance <= nearest)
                (unit.CurTargetUnit, nearest) = (enemy, distance);
        }
    }
}
