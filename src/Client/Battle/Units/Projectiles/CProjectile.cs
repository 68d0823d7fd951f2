using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// What flies: a shot at a soldier, or a flyer that a skill has summoned. A flight takes two pooled objects with this component: the
/// carrier, which moves and hits, and its look, which only hangs on it. Whatever ends the flight, both go back once.
/// </summary>
public sealed partial class CProjectile : Component
{
    /// <summary>In the template of a look: its flyer's reach grows by a value in every period, up to a maximum.</summary>
    public bool mIsAddRadius;

    /// <inheritdoc cref="mIsAddRadius"/>
    public float mAddRadiusValue, mMaxRadius, mAddRadiusTime;

    private ProjectileFlight flight;
    private CProjectile? childProjectile;
    private ProjectileVisuals visuals = null!;

    /// <summary>The pool that it has been taken from; null while it lies there.</summary>
    private string? modeName;

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>Shows a missile in somebody's hand until <see cref="BreakIn"/>.</summary>
    public static CProjectile? ShowInHand(string? look, SceneObject? hand) =>
        hand is null ? null : AcquireVisuals(look, hand, isShown: true);

    public void SetPause(bool iPause) => flight.IsPaused = iPause;

    /// <summary>The flight and its hits go on unseen.</summary>
    public void SetSkip(bool nSkip)
    {
        flight.IsSkipped = nSkip;
        childProjectile?.PlayEffect(!nSkip);
    }

    public void SetLayer(int layer) => visuals.SetLayer(layer);

    /// <summary>Ends it before it has hit.</summary>
    public void BreakIn() => OnDestroySelf();

    /// <summary>Puts it away; harmless when it is away already.</summary>
    public bool OnDestroySelf()
    {
        if (modeName is not { } pool)
            return true;
        var (battlefield, child) = (flight.Battlefield, childProjectile);
        (modeName, childProjectile, flight) = (null, null, default);
        child?.OnDestroySelf();
        battlefield?.RemoveOneCProjectile(this);
        if (!this.Exists())
            return true;
        visuals.Reset();
        Pools.ReturnBattleObjectToOutScreen(pool, this);
        return true;
    }

    /// <summary>One step of its flight. Its battlefield calls this.</summary>
    internal void Step()
    {
        if (flight.Kind == ProjectileFlightKind.None || flight.IsPaused)
            return;
        if (flight.HasArrived)
        {
            AdvanceLife();
            return;
        }
        Fly();
        Grow();
    }

    protected override void OnCreate() => visuals = new ProjectileVisuals(Owner);

    private static CProjectile? Acquire(string pool)
    {
        var taken = Pools.GetBattlePoolObjectToOutScreen(pool);
        taken?.modeName = pool;
        return taken;
    }

    private static CProjectile? AcquireVisuals(string? name, SceneObject parent, bool isShown)
    {
        if (!name.IsResourceName() || Acquire(name) is not { } taken)
            return null;
        taken.Owner.Parent = parent;
        (taken.Owner.LocalPosition, taken.Owner.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        taken.PlayEffect(isShown);
        return taken;
    }

    private void PlayEffect(bool iCase)
    {
        if (iCase)
            visuals.Show(modeName!);
        else
            visuals.Hide();
    }

    /// <summary>Counts a step of its time, and puts it away when that is over. False then.</summary>
    private bool AdvanceLife()
    {
        if ((flight.Time += Time.FixedStep) < flight.LifeTime)
            return true;
        OnDestroySelf();
        return false;
    }

    private void Grow()
    {
        if (childProjectile is not { mIsAddRadius: true } growth || (flight.SinceGrowth += Time.FixedStep) < growth.mAddRadiusTime)
            return;
        flight.SinceGrowth = 0f;
        flight.Radius = Math.Min(flight.Radius + growth.mAddRadiusValue, growth.mMaxRadius);
    }
}
