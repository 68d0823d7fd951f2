using Engine;

namespace GameHost;

/// <summary>Receives the animation events of a figure, and ignores those that only matter in battle.</summary>
public class BaseActionEventBehaviour : Component
{
    public virtual void OnTriggerEffectEvent(AnimationEvent e) { }

    public virtual void onEffectLinkRotation(AnimationEvent e) { }
}
