/*
 * Advances a unit's forced movement by one fixed step per call to Step, writing straight to its
 * owner's position. The unit's flags select slide, pull, throw and levitation, which run in that
 * order and can act together in one step. The first three share m_acceleratedSpeed: slide and
 * throw halve it, the pull only reads it. Levitation keeps its own timer and lift, and all
 * progress is stored on the unit.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Moves units that are knocked back, pulled, thrown into the air or levitated. Bypasses their steering.</summary>
internal static class ForcedMovement
{
    /// <summary>
    /// Height to which a levitated unit rises before it is lowered again. Each step covers half of the remaining distance.
    /// </summary>
    public const float LevitationHeight = 2f;

    private const float MinSlideSpeed = 0.1f;
    private const float MinRiseSpeed = 0.01f;
    private const float MinLift = 0.001f;
    private const float SpinPerSecond = 500f;
    private const int StepMilliseconds = (int)(Time.FixedStep * 1000f);

    public static void Step(CUnit unit)
    {
        if (unit.m_impact)
            Slide(unit);
        if (unit.m_attract && unit.CurHp > 0)
            Move(unit, (unit.m_accelerateCenter - unit.Owner.Position).Normalized());
        if (!unit.m_strikeTofly_Info.m_strikeTofly && !unit.m_levitateStruct_Info.m_levitate_status)
            return;

        // The agent would hold the unit on the ground until its next check, when the rise is already over.
        unit.GetProvider<UnitNavMeshController>()?.Close();
        if (unit.m_strikeTofly_Info.m_strikeTofly)
            Fly(unit);
        if (unit.m_levitateStruct_Info.m_levitate_status)
            Levitate(unit);
    }

    private static void Move(CUnit unit, Vector3 direction) => unit.Owner.Position += direction * unit.m_acceleratedSpeed * Time.FixedStep;

    private static void Slide(CUnit unit)
    {
        if (unit.m_acceleratedTimeDelay > 0f)
        {
            // The step that uses up the delay still returns, so the first move comes one step
            // later.
            unit.m_acceleratedTimeDelay -= Time.FixedStep;
            return;
        }
        unit.m_acceleratedTimeDelay = 0f;
        Move(unit, unit.m_acceleratedDir);
        // With a speed of 8 and a maximum of at least 4, the moves use 8, 4, 2, 1, 0.5, 0.25 and
        // 0.125; then 0.0625 ends the slide.
        var (speed, max) = (unit.m_acceleratedSpeed * 0.5f, unit.m_acceleratedSpeedMax);
        unit.m_acceleratedSpeed = speed > 0f ? Math.Min(speed, max) : speed;
        if (unit.m_acceleratedSpeed <= MinSlideSpeed)
            unit.Attributes.SetImpact(false, 0f, Vector3.Zero, 0f);
    }

    private static void Fly(CUnit unit)
    {
        ref var flight = ref unit.m_strikeTofly_Info;
        if (flight.m_strikeTofly_isUp)
        {
            Move(unit, Vector3.UnitY);
            unit.m_acceleratedSpeed *= 0.5f;
            if (unit.m_acceleratedSpeed <= MinRiseSpeed)
                (flight.m_strikeTofly_isUp, unit.m_acceleratedSpeed) = (false, flight.m_move_height_strikeTofly);
            return;
        }
        // Reached one step after the rise ends: the fall is a single drop.
        unit.MoveToGround();
        unit.Attributes.SetStrikeTofly(false, 0f);
    }

    private static void Levitate(CUnit unit)
    {
        ref var flight = ref unit.m_levitateStruct_Info;
        ref var lift = ref flight.m_move_height_levitate;
        flight.m_levitate = flight.m_levitate > 0 ? flight.m_levitate - StepMilliseconds : 0;
        unit.Owner.Rotation = RotationMath.FromEuler(new Vector3(0f, SpinPerSecond * Time.FixedStep, 0f)) * unit.Owner.Rotation;
        var isHeldUp = flight.m_levitate > 0;
        // A used-up lift means hovering while time remains. Once time is up, it is refilled here
        // and the descent starts with the next step.
        if (lift <= MinLift)
        {
            lift = isHeldUp ? lift : LevitationHeight;
            return;
        }
        // From 2, the moves are 1, 0.5, 0.25 and so on down to about 0.002. Then the lift becomes
        // exactly 0, which the landing test below needs.
        lift = lift * 0.5f > MinLift ? lift * 0.5f : 0f;
        unit.Owner.Position += Vector3.UnitY * (isHeldUp ? lift : -lift);
        if (!isHeldUp && lift == 0f)
            Land(unit);
    }

    private static void Land(CUnit unit)
    {
        unit.MoveToGround();
        unit.Attributes.ChangeHp(unit.m_levitateStruct_Info.m_move_harm_levitate, Harm_Type.Physics);
        DisplacementEffectRules.RemoveSlow(unit);
        // Cleared last, because the harm is read from it above. This also resets
        // m_levitate_status, so Step no longer calls Levitate.
        unit.m_levitateStruct_Info = default;
    }
}
