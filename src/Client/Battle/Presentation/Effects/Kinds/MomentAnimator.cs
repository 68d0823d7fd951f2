using Engine;

namespace GameHost;

/// <summary>The flash of a hit. Its template defines its duration, after which it returns itself to the pool.</summary>
public sealed class MomentAnimator : PooledVisualEffect
{
    private ParticleSystem[] particles = [];
    private Action<MomentAnimator>? release;

    /// <summary><paramref name="returnCall"/> is called once, when the flash ends or is stopped.</summary>
    public void PlayEffect(CUnit? nUnit, Action<MomentAnimator>? returnCall)
    {
        var isOnGreatLeader = nUnit.Exists() && nUnit.m_leader >= (int)MilitaryRank.CompanyCommander;
        release = returnCall ?? release;
        RestoreScale();
        SetLayer(isOnGreatLeader ? EffectSceneLayerIds.Prominent : EffectSceneLayerIds.Plain);
        nParticleSystem?.Stop();
        Show();
    }

    /// <summary>Ends the flash. It returns to its pool in the next frame.</summary>
    public void StopEffect()
    {
        HideEffect();
        NotifyEnd();
    }

    public void SetLayer(int layer)
    {
        foreach (var system in particles)
            system.Owner.Layer = layer;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        particles = [.. Owner.GetInSubtree<ParticleSystem>()];
    }

    protected override void OnFrame()
    {
        if (!AdvanceTime())
            return;
        SetLayer(Pools.HideLayer);
        StopPlayback();
        NotifyEnd();
        Pools.ReturnMomentAnimatorToOutScreen(nameStr, this);
    }

    private void NotifyEnd()
    {
        (var call, release) = (release, null);
        call?.Invoke(this);
    }
}
