namespace GameHost;

/// <summary>An effect that an event of a soldier's clip starts. It gives itself back when its time is over.</summary>
public sealed class ActionEventsEffect : PooledEffect
{
    private bool mIsActivity;
    private int mCamp = (int)Camp.Self;

    public void PlayEffect(int camp)
    {
        (mIsActivity, mCamp) = (true, camp);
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
        if (!mIsActivity || !Age())
            return;
        mIsActivity = false;
        Quieten();
        Pools.ReturnActionEventsEffectToOutScreen(nameStr, this, mCamp);
    }
}
