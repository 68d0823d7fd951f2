using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Launches projectiles. Each method registers the projectile with the battle and returns its carrier, or null.</summary>
public sealed partial class CProjectile
{
    /// <summary>
    /// Seconds between two searches for soldiers that a flying projectile touches. Two kinds of launch have an interval of their own.
    /// </summary>
    private const float TouchInterval = 0.075f;
    private const float TouchIntervalFromHead = 0.066f;
    private const float TouchIntervalOfCommander = 0.1f;

    /// <summary>Seconds that a returning projectile hovers at its farthest point.</summary>
    private const float HoverTime = 0.2f;

    /// <summary>Height above the ground at which a commander's projectile starts.</summary>
    private const float CommanderStartHeight = 1f;

    /// <summary>Distance in front of the commander's line at which a commander's projectile starts.</summary>
    private const float CommanderStartLead = 10f;

    /// <summary>Flights by the move type of a summoned object. With any other type, it stays in place until its lifetime is over.</summary>
    private static readonly ProjectileFlightKind[] MoveTypes =
    [
        ProjectileFlightKind.Homing, ProjectileFlightKind.StrikeOnce, ProjectileFlightKind.Pierce,
        ProjectileFlightKind.OutAndBack, ProjectileFlightKind.Bounce, ProjectileFlightKind.Line,
    ];

    /// <summary>
    /// Launches a projectile from one soldier at another. Returns null if it cannot be launched, for example because the target was removed
    /// and is parked under the field.
    /// </summary>
    public static CProjectile? Shoot(in ProjectileFlightProfile shotProfile, CUnit sender, CUnit? target, in ProjectilePayload payload)
    {
        if (!sender.Exists() || !target.Exists() || !target.Enabled)
            return null;
        var state = SentBy(sender);
        state.Kind = shotProfile.Jumps is null ? ProjectileFlightKind.Homing : ProjectileFlightKind.Bounce;
        state.Payload = payload;
        state.Target = target;
        state.JumpsLeft = shotProfile.Jumps ?? 0;
        state.Speed = shotProfile.Speed;
        state.Angle = shotProfile.Angle;
        state.Follows = shotProfile.FollowsTarget;
        state.LifeTime = shotProfile.LingerTime;
        (state.Radius, state.SearchedCamp) = (payload.Effect?.GetRadius() ?? 0f, SearchedBy(payload.Effect, state.Camp));
        state.Start = HeadingRelativePositions.ToWorld(sender.Owner, payload.Offset);
        state.Goal = HitPointOf(target, state.Start) ?? target.Position;
        state.FullDistance = Vector3.Distance(state.Start, state.Goal);
        var carrier = Launch(state, RotationMath.LookRotation(state.Goal - state.Start));
        carrier?.hitUnits.Add(target.uID);
        return carrier;
    }

    /// <summary>Launches a soldier's summoned projectile ahead. Only a flight along a line needs a point to fly to.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex, Vector3? to = null)
    {
        var state = ForSummoned(SentBy(sender), flyer, name, nIndex, HeadingRelativePositions.ToWorld(sender.Owner, flyer._sendPoint));
        if (to is { } goal && (uint)flyer._moveType < MoveTypes.Length)
            state.Goal = goal;
        return Launch(state, LaunchRotation(sender, flyer));
    }

    /// <summary>Launches a soldier's summoned projectile from the head of <paramref name="from"/> to a point.</summary>
    public static CProjectile? Release(CUnit sender, SummonedObject flyer, string? name, int nIndex, CUnit from, Vector3 to)
    {
        var state = ForSummoned(SentBy(sender), flyer, name, nIndex, (from.GetBind(ROLE_EFFECT_BIND.Head) ?? from.Owner).Position);
        (state.Goal, state.TouchInterval) = (to, TouchIntervalFromHead);
        return Launch(state, RotationMath.LookRotation(to - state.Start));
    }

    public static CProjectile? Release(CHero sender, SummonedObject flyer, string? name, int nIndex, Vector3 at) =>
        Launch(ForSummoned(SentBy(sender), flyer, name, nIndex, at), LaunchRotation(sender, flyer));

    public static CProjectile? Release(CAmbush sender, SummonedObject flyer, string? name, int nIndex, Vector3 at)
    {
        var state = new ProjectileFlightState { Trap = sender, Camp = sender.ACamp, Battlefield = sender.Field! };
        state.IsSkipped = state.Battlefield.GetSkip();
        return Launch(ForSummoned(state, flyer, name, nIndex, at), LaunchRotation(sender, flyer));
    }

    /// <summary>Launches a commander's projectile from its line through <paramref name="at"/>, in a lane beside that point.</summary>
    public static CProjectile? CreateOneAggressor(
        CHero hero, Vector3 at, SummonedObject flyer, string? name, int lane, float space, BattleSkillInfo skill)
    {
        var aside = space * (lane - flyer._sRandomMax % 2 - flyer._sRandomMax / 2);
        var offset = new Vector3(aside, 0f, CommanderStartLead - Vector3.Distance(at, hero.Owner.Position));
        var start = at + Vector3.Transform(offset, hero.Owner.Rotation) + Vector3.UnitY * CommanderStartHeight;
        var state = ForSummoned(SentBy(hero), flyer, name, 0, start);
        (state.Kind, state.TouchInterval) = (ProjectileFlightKind.StrikeOnce, TouchIntervalOfCommander);
        state.SearchedCamp = SearchedBy(skill, state.Camp);
        return Launch(state, hero.Owner.Rotation);
    }

    private static CProjectile? Launch(in ProjectileFlightState state, Quaternion rotation)
    {
        if (state.Battlefield.OverFight || Acquire(Pools.Battle_Empty_Effect()) is not { } carrier)
            return null;
        carrier.state = state;
        carrier.hitUnits.Clear();
        (carrier.Owner.Position, carrier.Owner.Rotation) = (state.Start, rotation);
        carrier.childProjectile = AcquireVisuals(state.Payload.VisualsName, carrier.Owner, !state.IsSkipped);
        state.Battlefield.AddOneCProjectile(carrier);
        return carrier;
    }

    private static ProjectileFlightState SentBy(CUnit unit) => new()
    {
        Sender = unit,
        Camp = unit.m_camp,
        Cause = FollowUpChain.Current,
        Battlefield = unit.BFLogic,
        IsSkipped = unit.m_skipStatus,
    };

    private static ProjectileFlightState SentBy(CHero hero) =>
        new() { Hero = hero, Camp = hero.GetCamp(), Battlefield = hero.Battlefield, IsSkipped = hero.GetSkip() };

    private static ProjectileFlightState ForSummoned(
        in ProjectileFlightState sent, SummonedObject flyer, string? look, int index, Vector3 start) =>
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
        sender.Owner.Rotation * RotationMath.FromEuler(Vector3.UnitY * flyer._localAngle);
}
