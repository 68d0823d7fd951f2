using Engine;

namespace GameHost;

/// <summary>Deactivates the object at first, and activates it after <see cref="delayTime"/> seconds.</summary>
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
