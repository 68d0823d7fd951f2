using Engine;

namespace GameHost;

/// <summary>Holds its object back for a while.</summary>
public sealed class Delay : Component
{
    public float delayTime = 1f;

    public void DelayFunc() => Owner.Active = true;

    protected override void OnFirstFrame()
    {
        Owner.Active = false;
        Schedule(DelayFunc, delayTime);
    }
}
