using Engine;

namespace GameHost;

/// <summary>The effect of a skill where it hits. The caller must stop it when its time is over.</summary>
public sealed class ModeEffect : PooledVisualEffect
{
    private ParticleSystem[] particles = [];

    /// <summary>Children with particles that are drawn on <see cref="EffectSceneLayerIds.Prominent"/>.</summary>
    public SceneObject[] mSetLayerObjs = [];

    public void PlayEffect()
    {
        Show();
        foreach (var system in particles)
            system.Owner.Layer = EffectSceneLayerIds.Prominent;
    }

    public void RePlayEffect(float nNewDelayTime)
    {
        delayTime = nNewDelayTime;
        PlayEffect();
    }

    /// <summary>Ends the effect and returns it to its pool.</summary>
    public void StopEffect()
    {
        StopPlayback();
        Pools.ReturnModeEffectToOutScreen(nameStr, this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        particles = [.. mSetLayerObjs.SelectMany(child => child.GetInSubtree<ParticleSystem>())];
    }
}
