using Engine;
using ResManager;

namespace GameHost;

/// <summary>Shows the effects that the clips of a figure on the map call for.</summary>
public sealed class SlgAtkEffectBehaviour : BaseActionEventBehaviour
{
    /// <summary>Puts the template that the event names on the figure; it has to end by itself.</summary>
    public void OnTriggerSlgEvent(AnimationEvent e) => ResourceLoad.LoadPrefab(e.Text ?? "")?.Parent = Owner;

    /// <summary>Nobody dies on the map.</summary>
    public void onEffectLinkDead(AnimationEvent e) { }
}
