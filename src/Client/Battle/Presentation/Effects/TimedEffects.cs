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
    private const float LeastJitter = 0.5f;
    private const float LightningDetail = 0.4f;

    private readonly List<Shown> shown = [];

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>Plays a skill's effect at the zero of <paramref name="parent"/>; null when there is none of that name.</summary>
    /// <param name="scale">A factor of its size; 0 leaves it as it is.</param>
    public SceneObject? Play(string? name, float seconds, SceneObject? parent, float scale = 0f)
    {
        if (!name.IsNamed() || Pools.GetModeEffectToOutScreen(name) is not { } effect)
            return null;
        Keep(new Shown(name, effect.Owner, effect.Owner.LocalScale, effect), seconds, parent);
        effect.Owner.SetLocal(Vector3.Zero, Quaternion.Identity, effect.Owner.LocalScale * (scale == 0f ? 1f : scale));
        effect.PlayEffect();
        return effect.Owner;
    }

    /// <summary>Hangs a plain pooled object under <paramref name="parent"/>, where it is in the world.</summary>
    public SceneObject? Lend(string? name, float seconds, SceneObject? parent)
    {
        if (!name.IsNamed() || Pools.GetBattlePoolObject(name) is not { } thing)
            return null;
        Keep(new Shown(name, thing, thing.LocalScale, null), seconds, parent);
        return thing;
    }

    /// <summary>A bolt from the middle of one soldier to that of another.</summary>
    public void Link(string? name, float seconds, CUnit from, CUnit to)
    {
        if (Lend(name, seconds, from.Owner)?.Get<UVChainLightning>() is not { } bolt)
            return;
        (bolt.start, bolt.yOffset_Start) = (from.Owner, from.m_height / 2f);
        (bolt.target, bolt.yOffset_End) = (to.Owner, to.m_height / 2f);
        bolt.displacement = MathF.Max(LeastJitter, Vector3.Distance(from.Position, to.Position) * JitterPerLength);
        bolt.detail = LightningDetail;
    }

    public void StopAll()
    {
        while (shown.Count > 0)
        {
            host.StopRoutine(shown[^1].Wait);
            GiveBack(shown[^1]);
        }
    }

    private void Keep(Shown thing, float seconds, SceneObject? parent)
    {
        thing.Object.SetParent(parent, keepWorld: thing.Effect is null);
        shown.Add(thing);
        thing.Wait = host.StartRoutine(GiveBackLater(thing, seconds));
    }

    private IEnumerator GiveBackLater(Shown thing, float seconds)
    {
        yield return Wait.Seconds(seconds);
        GiveBack(thing);
    }

    private void GiveBack(Shown thing)
    {
        shown.Remove(thing);
        if (!thing.Object.Exists())
            return;
        thing.Object.LocalScale = thing.Scale;
        if (thing.Effect is { } effect)
            effect.StopEffect();
        else
            Pools.ReturnBattleObjectToPool(thing.Pool, thing.Object);
    }

    private sealed record Shown(string Pool, SceneObject Object, Vector3 Scale, ModeEffect? Effect)
    {
        public Routine? Wait { get; set; }
    }
}
