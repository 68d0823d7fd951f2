using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// What a caster without a body shows for a while: each thing comes from its pool and goes back after so many seconds of game
/// time. The caller places what he is given; its size is undone on return.
/// </summary>
/// <param name="host">Runs the waits. Before it is destroyed or put away it calls <see cref="StopAll"/>.</param>
public sealed class TimedEffects(Component host)
{
    private const float JitterPerLength = 0.25f;
    private const float MinJitter = 0.5f;
    private const float LightningDetail = 0.4f;

    private readonly List<ActiveEffect> active = [];

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>Plays a skill's effect at the zero of <paramref name="parent"/>; null when there is none of that name.</summary>
    /// <param name="scale">A factor of its size; 0 leaves it as it is.</param>
    public SceneObject? Play(string? name, float seconds, SceneObject? parent, float scale = 0f)
    {
        if (!name.IsResourceName() || Pools.GetModeEffectToOutScreen(name) is not { } effect)
            return null;
        Track(new ActiveEffect(name, effect.Owner, effect.Owner.LocalScale, effect), seconds, parent);
        effect.Owner.SetLocal(Vector3.Zero, Quaternion.Identity, effect.Owner.LocalScale * (scale == 0f ? 1f : scale));
        effect.PlayEffect();
        return effect.Owner;
    }

    /// <summary>Hangs a plain pooled object under <paramref name="parent"/>, where it is in the world.</summary>
    public SceneObject? ShowFor(string? name, float seconds, SceneObject? parent)
    {
        if (!name.IsResourceName() || Pools.GetBattlePoolObject(name) is not { } sceneObject)
            return null;
        Track(new ActiveEffect(name, sceneObject, sceneObject.LocalScale, null), seconds, parent);
        return sceneObject;
    }

    /// <summary>A bolt from the middle of one soldier to that of another.</summary>
    public void Link(string? name, float seconds, CUnit from, CUnit to)
    {
        if (ShowFor(name, seconds, from.Owner)?.Get<UVChainLightning>() is not { } bolt)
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

    private void Track(ActiveEffect thing, float seconds, SceneObject? parent)
    {
        thing.Object.SetParent(parent, keepWorld: thing.Effect is null);
        active.Add(thing);
        thing.Wait = host.StartRoutine(ReleaseLater(thing, seconds));
    }

    private IEnumerator ReleaseLater(ActiveEffect thing, float seconds)
    {
        yield return Wait.Seconds(seconds);
        Release(thing);
    }

    private void Release(ActiveEffect thing)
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

    private sealed record ActiveEffect(string Pool, SceneObject Object, Vector3 Scale, ModeEffect? Effect)
    {
        public Routine? Wait { get; set; }
    }
}
