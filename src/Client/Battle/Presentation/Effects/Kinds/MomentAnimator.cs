using Engine;

namespace GameHost;

/// <summary>The flash of a hit. It lives as long as its template says, and gives itself back.</summary>
public sealed class MomentAnimator : PooledEffect
{
    private ParticleSystem[] kids = [];
    private Action<MomentAnimator>? giveBack;

    /// <summary><paramref name="returnCall"/> is called once, when the flash ends or is stopped.</summary>
    public void PlayEffect(CUnit? nUnit, Action<MomentAnimator>? returnCall)
    {
        var isOnGreatLeader = nUnit.Exists() && nUnit.m_leader >= (int)MilitaryRank.CompanyCommander;
        giveBack = returnCall ?? giveBack;
        RestoreScale();
        SetLayer(isOnGreatLeader ? EffectLayer.Prominent : EffectLayer.Plain);
        nParticleSystem?.Stop();
        Show();
    }

    /// <summary>It goes back in its next frame.</summary>
    public void StopEffect()
    {
        HideEffect();
        TellEnd();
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
        if (!Age())
            return;
        SetLayer(Pools.HideLayer);
        Quieten();
        TellEnd();
        Pools.ReturnMomentAnimatorToOutScreen(nameStr, this);
    }

    private void TellEnd()
    {
        (var call, giveBack) = (giveBack, null);
        call?.Invoke(this);
    }
}
