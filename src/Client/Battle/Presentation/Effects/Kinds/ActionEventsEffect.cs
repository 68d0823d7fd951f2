namespace GameHost;

/// <summary>An effect that an event of a soldier's clip starts. It gives itself back when its time is over.</summary>
public sealed class ActionEventsEffect : PooledEffect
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
        if (!isActive || !AdvanceLife())
            return;
        isActive = false;
        StopPlayback();
        Pools.ReturnActionEventsEffectToOutScreen(nameStr, this, camp);
    }
}
