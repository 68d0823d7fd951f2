using Engine;

namespace GameHost;

/// <summary>The flash of a hit. It lives as long as its template says, and gives itself back.</summary>
public sealed class MomentAnimator : PooledEffect
{
    private ParticleSystem[] kids = [];
    private Action<MomentAnimator>? release;

    /// <summary><paramref name="returnCall"/> is called once, when the flash ends or is stopped.</summary>
    public void PlayEffect(CUnit? nUnit, Action<MomentAnimator>? returnCall)
    {
        var isOnGreatLeader = nUnit.Exists() && nUnit.m_leader >= (int)MilitaryRank.CompanyCommander;
        release = returnCall ?? release;
        RestoreScale();
        SetLayer(isOnGreatLeader ? EffectLayer.Prominent : EffectLayer.Plain);
        nParticleSystem?.Stop();
        Show();
    }

    /// <summary>It goes back in its next frame.</summary>
    public void StopEffect()
    {
        HideEffect();
        NotifyEnd();
    }

    public void SetLayer(int layer)
    {
        foreach (var particles in kids)
            particles.Owner.Layer = layer;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        kids = [.. Owner.GetBelow<ParticleSystem>()];
    }

    protected override void OnFrame()
    {
        if (!AdvanceLife())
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
