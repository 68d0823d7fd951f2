using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The ways to send one. Each gives the carrier, known to the battle and on its way, or null when nothing flies.</summary>
public sealed partial class CProjectile
{
    // Seconds between two looks for whom a flyer touches.
    private const float TouchPeriod = 0.075f, TouchPeriodFromHead = 0.066f, TouchPeriodOfAggressor = 0.1f;

    /// <summary>Seconds that a flyer stands still before it comes back.</summary>
    private const float HoverTime = 0.2f;

    // An aggressor starts this far above and before the commander's line.
    private const float AggressorHeight = 1f, AggressorLead = 10f;

    /// <summary>By a summoned flyer's move type. One with any other stays where it is until its time is over.</summary>
    private static readonly FlightKind[] MoveTypes =
        [FlightKind.Homing, FlightKind.StrikeOnce, FlightKind.Pierce, FlightKind.OutAndBack, FlightKind.Bounce, FlightKind.Line];

    /// <summary>Sends a shot at a soldier, unless his body has been taken away: it waits under the middle of the field.</summary>
    public static CProjectile? Shoot(in Shot shot, CUnit sender, CUnit? target, in Payload payload)
    {
        if (!sender.Exists() || !target.Exists() || !target.Enabled)
            return null;
        var flight = SentBy(sender);
        flight.Kind = shot.Jumps is null ? FlightKind.Homing : FlightKind.Bounce;
        (flight.Payload, flight.Target, flight.JumpsLeft) = (payload, target, shot.Jumps ?? 0);
        (flight.Speed, flight.Angle, flight.Follows, flight.LifeTime) = (shot.Speed, shot.Angle, shot.Follows, shot.Lingers);
        (flight.Radius, flight.SearchedCamp) = (payload.Effect?.GetRadius() ?? 0f, SearchedBy(payload.Effect, flight.Camp));
        flight.Start = Facing.Offset(sender.Owner, payload.Offset);
        flight.Goal = HitPointOf(target, flight.Start) ?? target.Position;
        flight.FullDistance = Vector3.Distance(flight.Start, flight.Goal);
        var carrier = Arm(flight, Angles.Look(flight.Goal - flight.Start));
        carrier?.collisionUids.Add(target.uID);
        return carrier;
    }

    /// <summary>Sends a soldier's summoned flyer ahead of him. Only one that flies on a line needs a point to go to.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex, Vector3? to = null)
    {
        var flight = OfFlyer(SentBy(sender), flyer, name, nIndex, Facing.Offset(sender.Owner, flyer._sendPoint));
        if (to is { } goal && (uint)flyer._moveType < MoveTypes.Length)
            flight.Goal = goal;
        return Arm(flight, Turned(sender, flyer));
    }

    /// <summary>Sends a soldier's summoned flyer from the head of <paramref name="from"/> to a point.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex, CUnit from, Vector3 to)
    {
        var flight = OfFlyer(SentBy(sender), flyer, name, nIndex, (from.GetBind(ROLE_EFFECT_BIND.Head) ?? from.Owner).Position);
        (flight.Goal, flight.TouchPeriod) = (to, TouchPeriodFromHead);
        return Arm(flight, Angles.Look(to - flight.Start));
    }

    public static CProjectile? Release(CHero sender, SummonedObject flyer, string? name, int nIndex, Vector3 at) =>
        Arm(OfFlyer(SentBy(sender), flyer, name, nIndex, at), Turned(sender, flyer));

    public static CProjectile? Release(CAmbush sender, SummonedObject flyer, string? name, int nIndex, Vector3 at)
    {
        var flight = new Flight { Trap = sender, Camp = sender.ACamp, Battlefield = sender.Field! };
        flight.IsSkipped = flight.Battlefield.GetSkip();
        return Arm(OfFlyer(flight, flyer, name, nIndex, at), Turned(sender, flyer));
    }

    /// <summary>Sends a commander's flyer from his line through <paramref name="at"/>, in one of the lanes beside that point.</summary>
    public static CProjectile? CreateOneAggressor(
        CHero hero, Vector3 at, SummonedObject flyer, string? name, int lane, float space, BattleSkillInfo skill)
    {
        var aside = space * (lane - flyer._sRandomMax % 2 - flyer._sRandomMax / 2);
        var offset = new Vector3(aside, 0f, AggressorLead - Vector3.Distance(at, hero.Owner.Position));
        var start = at + Vector3.Transform(offset, hero.Owner.Rotation) + Vector3.UnitY * AggressorHeight;
        var flight = OfFlyer(SentBy(hero), flyer, name, 0, start);
        (flight.Kind, flight.TouchPeriod) = (FlightKind.StrikeOnce, TouchPeriodOfAggressor);
        flight.SearchedCamp = SearchedBy(skill, flight.Camp);
        return Arm(flight, hero.Owner.Rotation);
    }

    private static CProjectile? Arm(in Flight flight, Quaternion rotation)
    {
        if (flight.Battlefield.OverFight || Take(Pools.Battle_Empty_Effect()) is not { } carrier)
            return null;
        carrier.flight = flight;
        carrier.collisionUids.Clear();
        (carrier.Owner.Position, carrier.Owner.Rotation) = (flight.Start, rotation);
        carrier.childProjectile = TakeLook(flight.Payload.Look, carrier.Owner, !flight.IsSkipped);
        flight.Battlefield.AddOneCProjectile(carrier);
        return carrier;
    }

    private static Flight SentBy(CUnit unit) =>
        new() { Sender = unit, Camp = unit.m_camp, Battlefield = unit.BFLogic, IsSkipped = unit.m_skipStatus };

    private static Flight SentBy(CHero hero) =>
        new() { Hero = hero, Camp = hero.GetCamp(), Battlefield = hero.Battlefield, IsSkipped = hero.GetSkip() };

    private static Flight OfFlyer(in Flight sent, SummonedObject flyer, string? look, int index, Vector3 start) => sent with
    {
        Kind = (uint)flyer._moveType < MoveTypes.Length ? MoveTypes[flyer._moveType] : FlightKind.Line,
        Payload = new Payload(look, flyer._battleSkillInfo, index, Vector3.Zero),
        Start = start,
        Goal = start,
        Speed = flyer._speed,
        LifeTime = flyer._lifeTime,
        Radius = flyer._sRadius,
        Rect = flyer._sRect,
        SearchedCamp = SearchedBy(flyer._battleSkillInfo, sent.Camp),
        TouchPeriod = TouchPeriod,
        Hover = HoverTime,
    };

    private static int SearchedBy(BattleSkillInfo? effect, int camp) =>
        (Nocuity?)effect?._nocuity is Nocuity.Opposite or Nocuity.Opposite_Harm_Friendly_Assist_Half ? Camps.Other(camp) : camp;

    private static Quaternion Turned(Component sender, SummonedObject flyer) =>
        sender.Owner.Rotation * Angles.FromEuler(Vector3.UnitY * flyer._localAngle);
}
