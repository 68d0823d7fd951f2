using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The normal walk: straight to the target, or around friends that stand in the way.</summary>
public sealed partial class UnitAiFindPath
{
    private const float SearchAttackMaxTime = 0.75f;
    private const float MinTurnAngle = 0.0001f;

    private static readonly RayFan TargetRays = new([0f, -18f, 18f, 90f, -90f]);

    /// <summary>Weight with which the moving unit pushes others. Standing friends whose own weight is lower do not block it.</summary>
    internal int Push => CurrentMove.IsPushingThrough ? int.MaxValue : unit.m_moveCollision;

    private void WalkTo(CUnit target)
    {
        if (unit.AI!.IsInAttackDistance(true))
            return;
        if (unit.m_ghost)
        {
            MoveStraightTo(target);
            return;
        }
        if (CurrentMove.HeadingTurnProgress <= MinTurnAngle)
            CurrentMove.Heading = ChooseHeading(target);
        CurrentMove.TargetTurnProgress = 0f;
        UnitTurnEasing.Step(Owner, CurrentMove.Heading, ref CurrentMove.HeadingTurnProgress, TurnRate);
        if (unit.CurTargetUnit == target || !unit.AI.IsInAttackDistance(true))
            Move(Owner.Forward);

        if (CurrentMove.SecondsSinceTargetSearch >= SearchAttackMaxTime)
            SwitchToNearerTarget();
        else
            CurrentMove.SecondsSinceTargetSearch += Time.Delta;
    }

    private Quaternion ChooseHeading(CUnit target)
    {
        var sensor = new BlockingUnitSensor(unit) { ChecksObstacles = CurrentMove.IsNearRock == true };
        var direction = CurrentMove.DetourHeading ?? (target.Position - Owner.Position).ToGround();
        if (sensor.IsPathClear(direction, CurrentMove.DetourHeading is null ? CurrentMove.AttackReach : 0f))
            return YawMath.ToRotation(CurrentMove.IsPushingThrough ? sensor.SteerPastFriend(direction) : direction);

        var facing = Owner.Forward.ToGround();
        var angleToTarget = YawMath.AngleBetween(facing, direction);
        var offset = FindOtherEnemy(sensor, facing, ref angleToTarget) ?? DetourFinder.Find(sensor, facing, angleToTarget);
        return YawMath.ToRotation(YawMath.Rotate(facing, offset));
    }

    /// <summary>
    /// Searches ahead and to both sides for an enemy that the unit can reach directly. Makes it the target and returns the angle to turn
    /// by; null if there is none. Updates <paramref name="angleToTarget"/> if a blocked enemy becomes the target.
    /// </summary>
    private float? FindOtherEnemy(in BlockingUnitSensor sensor, Vector2 facing, ref float angleToTarget)
    {
        var seen = new BlockingUnitSensor.RayFanHits<CUnit>();
        sensor.FindEnemies(TargetRays.DirectionsAround(facing, stackalloc Vector2[TargetRays.Count]), seen);
        for (var glance = 0; glance < TargetRays.Count; glance++)
        {
            if (seen[glance] is not { } enemy)
                continue;
            var offset = TargetRays[glance];
            if (sensor.IsPathFreeTo(enemy))
            {
                unit.CurTargetUnit = enemy;
                return offset;
            }
            // A blocked enemy becomes the target if it is closer to straight ahead than the current one. On a detour around a rock it does
            // not, or the unit would turn back at each corner.
            if (CurrentMove.DetourHeading is null && MathF.Abs(offset) < MathF.Min(MathF.Abs(angleToTarget), 90f))
                (unit.CurTargetUnit, angleToTarget) = (enemy, offset);
        }
        return null;
    }

    /// <summary>
    /// Makes an enemy in attack range the target if it is nearer than the current one, so that the unit does not walk past it. Enemies that
    /// the search finds after the current target are ignored.
    /// </summary>
    private void SwitchToNearerTarget()
    {
        CurrentMove.SecondsSinceTargetSearch = 0f;
        var (position, target) = (Owner.Position, unit.CurTargetUnit!);
        var reach = unit.m_attackDistance + unit.m_radius;
        var around = unit.BFLogic.GetScratchMap();
        unit.BFLogic.CollectRound(position.X, position.Z, reach, around, CampIds.Other(unit.m_camp));
        var nearest = Vector3.DistanceSquared(position, target.Position);
        foreach (var enemy in around.Values)
        {
            if (enemy == target)
                break;
            var distance = Vector3.DistanceSquared(position, enemy.Position);
            if (distance <= nearest)
                (unit.CurTargetUnit, nearest) = (enemy, distance);
        }
    }
}
