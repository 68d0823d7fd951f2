using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The ways to send one. Each gives the carrier, known to the battle and on its way, or null when nothing flies.</summary>
public sealed partial class CProjectile
{
    // Seconds between two looks for whom a flyer touches.
    private const float TouchInterval = 0.075f, TouchIntervalFromHead = 0.066f, TouchIntervalOfAggressor = 0.1f;

    /// <summary>Seconds that a flyer stands still before it comes back.</summary>
    private const float HoverTime = 0.2f;

    // An aggressor starts this far above and before the commander's line.
    private const float AggressorHeight = 1f, AggressorLead = 10f;

    /// <summary>By a summoned flyer's move type. One with any other stays where it is until its time is over.</summary>
    private static readonly ProjectileFlightKind[] MoveTypes =
        [ProjectileFlightKind.Homing, ProjectileFlightKind.StrikeOnce, ProjectileFlightKind.Pierce, ProjectileFlightKind.OutAndBack,
        ProjectileFlightKind.Bounce, ProjectileFlightKind.Line];

    /// <summary>Sends a shot at a soldier, unless his body has been taken away: it waits under the middle of the field.</summary>
    public static CProjectile? Shoot(in ShotProfile shotProfile, CUnit sender, CUnit? target, in ProjectilePayload payload)
    {
        if (!sender.Exists() || !target.Exists() || !target.Enabled)
            return null;
        var flight = SentBy(sender);
        flight.Kind = shotProfile.Jumps is null ? ProjectileFlightKind.Homing : ProjectileFlightKind.Bounce;
        (flight.Payload, flight.Target, flight.JumpsLeft) = (payload, target, shotProfile.Jumps ?? 0);
        (flight.Speed, flight.Angle, flight.Follows, flight.LifeTime) =
            (shotProfile.Speed, shotProfile.Angle, shotProfile.Follows, shotProfile.Lingers);
        (flight.Radius, flight.SearchedCamp) = (payload.Effect?.GetRadius() ?? 0f, SearchedBy(payload.Effect, flight.Camp));
        flight.Start = UprightFrame.Offset(sender.Owner, payload.Offset);
        flight.Goal = HitPointOf(target, flight.Start) ?? target.Position;
        flight.FullDistance = Vector3.Distance(flight.Start, flight.Goal);
        var carrier = Launch(flight, EulerRotation.LookRotation(flight.Goal - flight.Start));
        carrier?.collisionUids.Add(target.uID);
        return carrier;
    }

    /// <summary>Sends a soldier's summoned flyer ahead of him. Only one that flies on a line needs a point to go to.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex, Vector3? to = null)
    {
        var flight = ForFlyer(SentBy(sender), flyer, name, nIndex, UprightFrame.Offset(sender.Owner, flyer._sendPoint));
        if (to is { } goal && (uint)flyer._moveType < MoveTypes.Length)
            flight.Goal = goal;
        return Launch(flight, LaunchRotation(sender, flyer));
    }

    /// <summary>Sends a soldier's summoned flyer from the head of <paramref name="from"/> to a point.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex, CUnit from, Vector3 to)
    {
        var flight = ForFlyer(SentBy(sender), flyer, name, nIndex, (from.GetBind(ROLE_EFFECT_BIND.Head) ?? from.Owner).Position);
        (flight.Goal, flight.TouchInterval) = (to, TouchIntervalFromHead);
        return Launch(flight, EulerRotation.LookRotation(to - flight.Start));
    }

    public static CProjectile? Release(CHero sender, SummonedObject flyer, string? name, int nIndex, Vector3 at) =>
        Launch(ForFlyer(SentBy(sender), flyer, name, nIndex, at), LaunchRotation(sender, flyer));

    public static CProjectile? Release(CAmbush sender, SummonedObject flyer, string? name, int nIndex, Vector3 at)
    {
        var flight = new ProjectileFlight { Trap = sender, Camp = sender.ACamp, Battlefield = sender.Field! };
        flight.IsSkipped = flight.Battlefield.GetSkip();
        return Launch(ForFlyer(flight, flyer, name, nIndex, at), LaunchRotation(sender, flyer));
    }

    /// <summary>Sends a commander's flyer from his line through <paramref name="at"/>, in one of the lanes beside that point.</summary>
    public static CProjectile? CreateOneAggressor(
        CHero hero, Vector3 at, SummonedObject flyer, string? name, int lane, float space, BattleSkillInfo skill)
    {
        var aside = space * (lane - flyer._sRandomMax % 2 - flyer._sRandomMax / 2);
        var offset = new Vector3(aside, 0f, AggressorLead - Vector3.Distance(at, hero.Owner.Position));
        var start = at + Vector3.Transform(offset, hero.Owner.Rotation) + Vector3.UnitY * AggressorHeight;
        var flight = ForFlyer(SentBy(hero), flyer, name, 0, start);
        (flight.Kind, flight.TouchInterval) = (ProjectileFlightKind.StrikeOnce, TouchIntervalOfAggressor);
        flight.SearchedCamp = SearchedBy(skill, flight.Camp);
        return Launch(flight, hero.Owner.Rotation);
    }

    private static CProjectile? Launch(in ProjectileFlight flight, Quaternion rotation)
    {
        if (flight.Battlefield.OverFight || Acquire(Pools.Battle_Empty_Effect()) is not { } carrier)
            return null;
        carrier.flight = flight;
        carrier.collisionUids.Clear();
        (carrier.Owner.Position, carrier.Owner.Rotation) = (flight.Start, rotation);
        carrier.childProjectile = AcquireVisuals(flight.Payload.Look, carrier.Owner, !flight.IsSkipped);
        flight.Battlefield.AddOneCProjectile(carrier);
        return carrier;
    }

    private static ProjectileFlight SentBy(CUnit unit) =>
        new() { Sender = unit, Camp = unit.m_camp, Battlefield = unit.BFLogic, IsSkipped = unit.m_skipStatus };

    private static ProjectileFlight SentBy(CHero hero) =>
        new() { Hero = hero, Camp = hero.GetCamp(), Battlefield = hero.Battlefield, IsSkipped = hero.GetSkip() };

    private static ProjectileFlight ForFlyer(in ProjectileFlight sent, SummonedObject flyer, string? look, int index, Vector3 start) =>
        sent with
    {
        Kind = (uint)flyer._moveType < MoveTypes.Length ? MoveTypes[flyer._moveType] : ProjectileFlightKind.Line,
        Payload = new ProjectilePayload(look, flyer._battleSkillInfo, index, Vector3.Zero),
        Start = start,
        Goal = start,
        Speed = flyer._speed,
        LifeTime = flyer._lifeTime,
        Radius = flyer._sRadius,
        Rect = flyer._sRect,
        SearchedCamp = SearchedBy(flyer._battleSkillInfo, sent.Camp),
        TouchInterval = TouchInterval,
        Hover = HoverTime,
    };

    private static int SearchedBy(BattleSkillInfo? effect, int camp) =>
        (Nocuity?)effect?._nocuity is Nocuity.Opposite or Nocuity.Opposite_Harm_Friendly_Assist_Half ? CampIds.Other(camp) : camp;

    private static Quaternion LaunchRotation(Component sender, SummonedObject flyer) =>
        sender.Owner.Rotation * EulerRotation.FromEuler(Vector3.UnitY * flyer._localAngle);
}
