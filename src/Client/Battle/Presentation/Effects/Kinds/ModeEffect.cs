using Engine;

namespace GameHost;

/// <summary>The effect of a skill where it falls. Whoever plays it counts its life, and stops it.</summary>
public sealed class ModeEffect : PooledEffect
{
    private ParticleSystem[] mChildParticles = [];

    /// <summary>Children whose particles go on the layer of what stands out.</summary>
    public SceneObject[] mSetLayerObjs = [];

    public void PlayEffect()
    {
        Show();
        foreach (var particles in mChildParticles)
            particles.Owner.Layer = EffectLayer.Prominent;
    }

    public void RePlayEffect(float nNewDelayTime)
    {
        delayTime = nNewDelayTime;
        PlayEffect();
    }

    /// <summary>Gives it back.</summary>
    public void StopEffect()
    {
        Quieten();
        Pools.ReturnModeEffectToOutScreen(nameStr, this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        mChildParticles = [.. mSetLayerObjs.SelectMany(child => child.GetBelow<ParticleSystem>())];
    }
}
