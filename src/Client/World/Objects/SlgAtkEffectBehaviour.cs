using Engine;
using ResManager;

namespace GameHost;

/// <summary>Shows the effects that the animation clips of a map figure trigger.</summary>
public sealed class SlgAtkEffectBehaviour : BaseActionEventBehaviour
{
    /// <summary>Attaches the template that the event names to the figure. The effect must destroy itself.</summary>
    public void OnTriggerSlgEvent(AnimationEvent e) => ResourceLoad.LoadPrefab(e.Text ?? "")?.Parent = Owner;

    /// <summary>Ignored: figures on the map do not die.</summary>
    public void onEffectLinkDead(AnimationEvent e) { }
}
