using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The flight of a shot at a soldier, and its effect on arrival.</summary>
public sealed partial class CProjectile
{
    /// <summary>A shot ends near the surface of its target: at this fraction of the target's radius from its centre.</summary>
    private const float SurfaceFraction = 0.75f;

    // A bouncing shot aims at this fraction of the next target's height, with a random deviation.
    private const float JumpHeight = 0.7f, JumpScatter = 0.1f;

    /// <summary>Completed fraction and full length of a shot's path, for its visuals. Null for other projectiles.</summary>
    internal (float Done, float Length)? Progress =>
        state.FullDistance > 0f ? (Math.Clamp(1f - DistanceLeft / state.FullDistance, 0f, 1f), state.FullDistance) : null;

    private float DistanceLeft => Vector3.Distance(Owner.Position, state.Goal) - ProjectileArcSteering.ArriveDistance;

    /// <summary>Null once the target has been removed from the field.</summary>
    private CUnit? Target => state.Target.Unit is { Enabled: true } target ? target : null;

    /// <summary>
    /// Returns the point on the target's body at which a shot arrives: on the side that faces the shot,
    /// and no higher than the shot's start. Null if there is no target or its model has no hit point.
    /// </summary>
    private static Vector3? HitPointOf(CUnit? target, Vector3 start)
    {
        if (target?.GetBind(ROLE_EFFECT_BIND.Hit) is not { } bind)
            return null;
        var middle = target.Position with { Y = Math.Min(start.Y, bind.Position.Y) };
        return middle + ((start - middle) with { Y = 0f }).Normalized() * SurfaceFraction * target.m_radius;
    }

    private void FlyHoming()
    {
        if (state.Follows)
            state.Goal = HitPointOf(Target, state.Start) ?? state.Goal;
        if (!MoveTowardsTarget((state.Goal - Owner.Position).ToGround().Length()))
            return;
        (state.HasArrived, state.Time) = (true, 0f);
        Deliver();
        if (state.Payload.Effect is { } effect && Target is { } target)
            target.GetEffectManager()?.PlayHitEffectByPos(effect._projectileEnd, Owner.Position, target.Owner.Parent, state.IsSkipped);
    }

    private void Bounce()
    {
        if (state.Follows && Target is { } target && !target.UnitIsDead())
            state.Goal = target.Position;
        if (!MoveTowardsTarget(Vector3.Distance(state.Goal, Owner.Position)))
            return;
        Deliver();
        if (state.JumpsLeft-- <= 0 || !JumpToNextEnemy())
            (state.HasArrived, state.Time) = (true, 0f);
    }

    /// <summary>Moves the shot towards its target by one step. Returns true if it has already arrived.</summary>
    /// <param name="distance">Remaining distance to the target.</param>
    private bool MoveTowardsTarget(float distance)
    {
        if (distance <= ProjectileArcSteering.ArriveDistance)
            return true;
        ProjectileArcSteering.Step(
            Owner, state.Goal, state.FullDistance, state.Angle, Vector3.UnitX, Math.Min(state.Speed * Time.FixedStep, distance));
        return false;
    }

    private bool JumpToNextEnemy()
    {
        foreach (var next in DetectionRoundObject(rect: 0, state.Battlefield.GetScratchMap()).Values)
        {
            if (!IsEnemy(next) || !hitUnits.Add(next.uID))
                continue;
            state.Target = next;
            state.Goal = next.Position + Vector3.UnitY * (Util.Random(-JumpScatter, JumpScatter) + JumpHeight * next.m_height);
            state.FullDistance = Vector3.Distance(state.Goal, Owner.Position);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Called when a shot has arrived. Applies the effect unit of a common attack to the target and notifies the sender. For a skill's
    /// shot, only notifies the sender, which applies the effect unit itself. Does nothing if the sender no longer exists.
    /// </summary>
    private void Deliver()
    {
        if (state.Sender.Unit is not { } sender)
            return;
        var payload = state.Payload;
        var target = Target;
        var point = state.Goal;
        if (payload.CommonSkill is not { } common)
        {
            if (payload.Effect is { } effect)
                sender.UseSkill_Projectile_Callback(effect, target, point, payload.Index);
            return;
        }
        if (target is not null && payload.Index < common._battleSkillInfoVec?.Count)
            state.Battlefield.m_skillLogic.Skill_Logic_IE(target, point, common._battleSkillInfoVec[payload.Index], sender, payload.Index);
        sender.Atk_Projectile_Callback(common._sid, payload.Addition, target, point);
    }
}
