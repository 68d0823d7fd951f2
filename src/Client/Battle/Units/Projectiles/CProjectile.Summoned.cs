using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The flights of summoned projectiles, which hit the soldiers that they touch.</summary>
public sealed partial class CProjectile
{
    /// <summary>
    /// Maximum distance that a projectile flies in one step, however fast it is, so that it does not pass a soldier between two searches.
    /// For projectiles that strike one soldier, and for the outward flight of those that return.
    /// </summary>
    private const float MaxStep = 1f;
    private const float MaxPiercingStep = 1.6f;

    /// <summary>Distance from the sender at which a returning projectile without a radius has arrived.</summary>
    private const float MinReturnDistance = 0.001f;

    private readonly Dictionary<uint, CUnit> dictObj = [];

    /// <summary>Ids of the soldiers that the projectile has hit and does not hit again. Cleared when it turns back to its sender.</summary>
    private readonly HashSet<uint> hitUnits = [];

    private void Fly()
    {
        switch (state.Kind)
        {
            case ProjectileFlightKind.Homing:
                FlyHoming();
                break;
            case ProjectileFlightKind.Bounce:
                Bounce();
                break;
            case ProjectileFlightKind.OutAndBack:
                GoOutAndBack();
                break;
            case ProjectileFlightKind.StrikeOnce when AdvanceLifetime():
                StrikeOnce();
                break;
            case ProjectileFlightKind.Pierce when AdvanceLifetime():
                TouchAll();
                Advance(Owner.Forward, MaxPiercingStep);
                break;
            case ProjectileFlightKind.Line when AdvanceLifetime():
                FollowLine();
                break;
        }
    }

    private void StrikeOnce()
    {
        if (IsTouchDue() && FirstTouched() is { } enemy)
        {
            if (state is { Hero: { } hero, Payload.Effect: { } effect })
                hero.Logic_IE(hero, Owner.Position, hero.Owner.Rotation, iHit: false, effect, 0);
            else
                Report(enemy);
            OnDestroySelf();
            return;
        }
        Advance((state.Hero?.Owner ?? Owner).Forward, MaxStep);
    }

    private void GoOutAndBack()
    {
        if (state.IsReturning)
        {
            if (!ReturnToSender())
                return;
        }
        else if ((state.Time += Time.FixedStep) >= state.LifeTime)
        {
            (state.IsReturning, state.Goal) = (true, state.Start);
            hitUnits.Clear();
        }
        else if (state.Sender.Unit is not null)
            Advance(Owner.Forward, MaxStep);
        if (state is { Hero: null, Trap: null })
            TouchAll();
    }

    /// <summary>
    /// Lets a returning projectile hover for a moment, and then moves it towards the place
    /// where its sender was last seen alive. Returns false when it has arrived and is removed.
    /// </summary>
    private bool ReturnToSender()
    {
        var sender = state.Sender.Unit;
        if (sender.IsAlive())
            state.Goal = sender.Position;
        var direction = state.Goal - Owner.Position;
        Owner.Rotation = RotationMath.LookRotation(direction);
        if (state.Hover >= 0f)
            state.Hover -= Time.FixedStep;
        else if (direction.Length() > Math.Max(state.Radius + (sender?.m_radius ?? 0f), MinReturnDistance))
            Advance(Owner.Forward, direction.Length());
        else
            OnDestroySelf();
        return state.Kind != ProjectileFlightKind.None;
    }

    /// <summary>Moves the projectile one step along the straight line to its goal. The longer the line, the faster it flies.</summary>
    private void FollowLine()
    {
        var line = state.Goal - state.Start;
        var pace = line.LengthSquared() * 0.2f / state.LifeTime + 0.5f;
        Advance(line.Normalized() * pace, MaxPiercingStep);
        if (Vector3.DistanceSquared(state.Start, Owner.Position) >= line.LengthSquared())
            Owner.Position = state.Goal;
    }

    private void Advance(Vector3 direction, float maxDistance) =>
        Owner.Position += direction * Math.Min(state.Speed * Time.FixedStep, maxDistance);

    private bool IsTouchDue()
    {
        if ((state.SinceTouch += Time.FixedStep) < state.TouchInterval)
            return false;
        state.SinceTouch = 0f;
        return true;
    }

    private CUnit? FirstTouched()
    {
        foreach (var unit in DetectionRoundObject(state.Rect, dictObj).Values)
            if (IsEnemy(unit))
                return unit;
        return null;
    }

    private void TouchAll()
    {
        if (!IsTouchDue())
            return;
        foreach (var unit in DetectionRoundObject(state.Rect, dictObj).Values)
            if (IsEnemy(unit) && hitUnits.Add(unit.uID))
                Report(unit);
    }

    private void Report(CUnit touched)
    {
        if (state.Payload is not { Effect: { } effect, Index: var index })
            return;
        state.Hero?.UseSkill_Projectile_Callback(state.Hero, effect, touched, touched.Position, index);
        state.Trap?.UseSkill_Projectile_Callback(effect, touched, touched.Position, index);
        state.Sender.Unit?.UseSkill_Projectile_Callback(effect, touched, touched.Position, index);
    }

    private bool IsEnemy(CUnit unit) => unit.IsAlive() && unit.m_camp != state.Camp;

    private Dictionary<uint, CUnit> DetectionRoundObject(int rect, Dictionary<uint, CUnit> found)
    {
        found.Clear();
        state.Battlefield.m_skillLogic.GetDestinationObjects(
            Owner.Position, rect, state.Radius, found, Owner.Rotation, state.SearchedCamp, anchor: CollectionAnchors.Center);
        return found;
    }
}
