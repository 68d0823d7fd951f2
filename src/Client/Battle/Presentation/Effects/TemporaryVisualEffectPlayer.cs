using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Shows pooled objects for a limited game time, and then returns them with their original scale. Mainly for commanders, traps and others
/// that have no <see cref="EffectManager"/>. The caller sets the position of the returned object.
/// </summary>
/// <param name="host">Runs the timers. It must call <see cref="StopAll"/> before it is destroyed or returned to a pool.</param>
public sealed class TemporaryVisualEffectPlayer(Component host)
{
    private const float JitterPerLength = 0.25f;
    private const float MinJitter = 0.5f;
    private const float LightningDetail = 0.4f;

    private readonly List<PlayingVisualEffect> active = [];

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>
    /// Plays the effect of a skill at the origin of <paramref name="parent"/>. Null when there is no effect with this name.
    /// </summary>
    /// <param name="scale">Multiplies the effect's size; 0 keeps it.</param>
    public SceneObject? Play(string? name, float seconds, SceneObject? parent, float scale = 0f)
    {
        if (!name.IsResourceName() || Pools.GetModeEffectToOutScreen(name) is not { } effect)
            return null;
        Track(new PlayingVisualEffect(name, effect.Owner, effect.Owner.LocalScale, effect), seconds, parent);
        effect.Owner.SetLocal(Vector3.Zero, Quaternion.Identity, effect.Owner.LocalScale * (scale == 0f ? 1f : scale));
        effect.PlayEffect();
        return effect.Owner;
    }

    /// <summary>
    /// Shows an object from the pool with this name for some seconds. It becomes a child of <paramref name="parent"/>, but keeps its
    /// position in the world. Unlike Play, it accepts any object, not only the effect of a skill. Null when there is no such object.
    /// </summary>
    public SceneObject? ShowObject(string? name, float seconds, SceneObject? parent)
    {
        if (!name.IsResourceName() || Pools.GetBattlePoolObject(name) is not { } sceneObject)
            return null;
        Track(new PlayingVisualEffect(name, sceneObject, sceneObject.LocalScale, null), seconds, parent);
        return sceneObject;
    }

    /// <summary>Shows lightning between the centres of two soldiers.</summary>
    public void Link(string? name, float seconds, CUnit from, CUnit to)
    {
        if (ShowObject(name, seconds, from.Owner)?.Get<UVChainLightning>() is not { } bolt)
            return;
        (bolt.start, bolt.yOffset_Start) = (from.Owner, from.m_height / 2f);
        (bolt.target, bolt.yOffset_End) = (to.Owner, to.m_height / 2f);
        bolt.displacement = MathF.Max(MinJitter, Vector3.Distance(from.Position, to.Position) * JitterPerLength);
        bolt.detail = LightningDetail;
    }

    public void StopAll()
    {
        while (active.Count > 0)
        {
            host.StopRoutine(active[^1].Wait);
            Release(active[^1]);
        }
    }

    private void Track(PlayingVisualEffect thing, float seconds, SceneObject? parent)
    {
        thing.Object.SetParent(parent, keepWorld: thing.Effect is null);
        active.Add(thing);
        thing.Wait = host.StartRoutine(ReleaseLater(thing, seconds));
    }

    private IEnumerator ReleaseLater(PlayingVisualEffect thing, float seconds)
    {
        yield return Wait.Seconds(seconds);
        Release(thing);
    }

    private void Release(PlayingVisualEffect thing)
    {
        active.Remove(thing);
        if (!thing.Object.Exists())
            return;
        thing.Object.LocalScale = thing.Scale;
        if (thing.Effect is { } effect)
            effect.StopEffect();
        else
            Pools.ReturnBattleObjectToPool(thing.Pool, thing.Object);
    }

    private sealed record PlayingVisualEffect(string Pool, SceneObject Object, Vector3 Scale, ModeEffect? Effect)
    {
        public Routine? Wait { get; set; }
    }
}
