using Engine;

namespace GameHost;

/// <summary>The effect of a skill where it falls. Whoever plays it counts its life, and stops it.</summary>
public sealed class ModeEffect : PooledEffect
{
    private ParticleSystem[] particles = [];

    /// <summary>Children whose particles go on the layer of what stands out.</summary>
    public SceneObject[] mSetLayerObjs = [];

    public void PlayEffect()
    {
        Show();
        foreach (var system in particles)
            system.Owner.Layer = EffectLayer.Prominent;
    }

    public void RePlayEffect(float nNewDelayTime)
    {
        delayTime = nNewDelayTime;
        PlayEffect();
    }

    /// <summary>Gives it back.</summary>
    public void StopEffect()
    {
        StopPlayback();
        Pools.ReturnModeEffectToOutScreen(nameStr, this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        particles = [.. mSetLayerObjs.SelectMany(child => child.GetBelow<ParticleSystem>())];
    }
}
