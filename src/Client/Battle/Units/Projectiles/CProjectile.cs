using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A projectile: a shot at a soldier, or an object that a skill has launched. A flight uses two pooled objects with this component: the
/// carrier, which moves and hits, and the visuals attached to it. However the flight ends, both return to their pools once.
/// </summary>
public sealed partial class CProjectile : Component
{
    /// <summary>Set in the template of the visuals: the projectile's radius grows by a value in every period, up to a maximum.</summary>
    public bool mIsAddRadius;

    /// <inheritdoc cref="mIsAddRadius"/>
    public float mAddRadiusValue, mMaxRadius, mAddRadiusTime;

    private ProjectileFlightState state;
    private CProjectile? childProjectile;
    private ProjectileVisuals visuals = null!;

    /// <summary>The pool that the object came from; null while it is in the pool.</summary>
    private string? modeName;

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>Shows the visuals of a missile in a soldier's hand, without launching it, until <see cref="BreakIn"/> is called.</summary>
    /// <param name="visualsName">Name of the object pool that holds the visuals.</param>
    public static CProjectile? ShowInHand(string? visualsName, SceneObject? hand) =>
        hand is null ? null : AcquireVisuals(visualsName, hand, isShown: true);

    public void SetPause(bool iPause) => state.IsPaused = iPause;

    /// <summary>Hides or shows the projectile. Its flight and hits continue in any case.</summary>
    public void SetSkip(bool nSkip)
    {
        state.IsSkipped = nSkip;
        childProjectile?.PlayEffect(!nSkip);
    }

    public void SetLayer(int layer) => visuals.SetLayer(layer);

    /// <summary>Ends the flight before it hits.</summary>
    public void BreakIn() => OnDestroySelf();

    /// <summary>Returns the projectile to its pool. Does nothing if it is there already.</summary>
    public bool OnDestroySelf()
    {
        if (modeName is not { } pool)
            return true;
        var (battlefield, child) = (state.Battlefield, childProjectile);
        modeName = null;
        childProjectile = null;
        state = default;
        child?.OnDestroySelf();
        battlefield?.RemoveOneCProjectile(this);
        if (!this.Exists())
            return true;
        visuals.Reset();
        Pools.ReturnBattleObjectToOutScreen(pool, this);
        return true;
    }

    /// <summary>Advances the flight by one step. Called by the battlefield.</summary>
    internal void Step()
    {
        if (state.Kind == ProjectileFlightKind.None || state.IsPaused)
            return;
        using var cause = new RoutineContext(state.Cause);
        if (state.HasArrived)
        {
            AdvanceLifetime();
            return;
        }
        Fly();
        UpdateRadius();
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

    /// <summary>Advances the projectile's lifetime by one step. When it is over, removes the projectile and returns false.</summary>
    private bool AdvanceLifetime()
    {
        if ((state.Time += Time.FixedStep) < state.LifeTime)
            return true;
        OnDestroySelf();
        return false;
    }

    private void UpdateRadius()
    {
        if (childProjectile is not { mIsAddRadius: true } growth || (state.SinceGrowth += Time.FixedStep) < growth.mAddRadiusTime)
            return;
        state.SinceGrowth = 0f;
        state.Radius = Math.Min(state.Radius + growth.mAddRadiusValue, growth.mMaxRadius);
    }
}
