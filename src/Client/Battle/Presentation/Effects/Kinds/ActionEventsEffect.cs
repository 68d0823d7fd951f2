namespace GameHost;

/// <summary>An effect that an event of a soldier's clip starts. It returns itself to the pool when its time is over.</summary>
public sealed class ActionEventsEffect : PooledVisualEffect
{
    private bool isActive;
    private int camp = (int)Camp.Self;

    public void PlayEffect(int camp)
    {
        (isActive, this.camp) = (true, camp);
        nParticleSystem?.Rewind();
        Show();
    }

    public void RePlayEffect(float nNewDelayTime, int camp)
    {
        delayTime = nNewDelayTime;
        PlayEffect(camp);
    }

    protected override void OnFrame()
    {
        if (!isActive || !AdvanceTime())
            return;
        isActive = false;
        StopPlayback();
        Pools.ReturnActionEventsEffectToOutScreen(nameStr, this, camp);
    }
}
