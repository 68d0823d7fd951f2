using Engine;

namespace GameHost;

/// <summary>Takes the events of a figure's clips, and lets those pass that mean something only in a battle.</summary>
public class BaseActionEventBehaviour : Component
{
    public virtual void OnTriggerEffectEvent(AnimationEvent e) { }

    public virtual void onEffectLinkRotation(AnimationEvent e) { }
}
