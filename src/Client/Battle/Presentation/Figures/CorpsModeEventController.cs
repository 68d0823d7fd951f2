using Engine;

namespace GameHost;

/// <summary>
/// Shows effects for the events of a model's clips outside of battles, where there are no pools. Handles the same events as
/// <see cref="EffectManager"/>, but uses the template that an event contains instead of its text.
/// </summary>
public sealed class CorpsModeEventController : Component
{
    /// <summary>
    /// On devices with a lower memory level than this, the effects that a model's animation events request are not shown.
    /// </summary>
    private const int MinMemoryLevel = 2;

    private readonly List<CorpsEffectController> effects = [];
    private Animator? animator;
    private string firstClip = "";

    /// <summary>The model's nodes by name. Created on first use, because most models never show an effect.</summary>
    private Dictionary<string, SceneObject> Bones => field ??= Owner.Subtree().GroupBy(o => o.Name).ToDictionary(g => g.Key, g => g.Last());

    public void onEffectLink(AnimationEvent clipEvent) => Spawn(clipEvent, isBind: false, isInheritRoration: false);

    public void onEffectLinkRotation(AnimationEvent clipEvent) => Spawn(clipEvent, isBind: false, isInheritRoration: true);

    public void onEffectLinkPos(AnimationEvent clipEvent) => Spawn(clipEvent, isBind: true, isInheritRoration: false);

    public void onEffectLinkPosAndRotation(AnimationEvent clipEvent) => Spawn(clipEvent, isBind: true, isInheritRoration: true);

    /// <summary>Does nothing: body effects only exist in battles.</summary>
    public void onBodyEffectLinkStart(AnimationEvent clipEvent) { }

    /// <inheritdoc cref="onBodyEffectLinkStart"/>
    public void onBodyEffectLinkStop(AnimationEvent clipEvent) { }

    /// <summary>Removes all effects, and resets the model to its initial animation.</summary>
    public void DestroyChildEffects()
    {
        effects.ForEach(effect => effect.DestroySelf());
        effects.Clear();
        if (firstClip.Length == 0)
            return;
        animator?.Play(firstClip);
        animator?.Refresh();
    }

    protected override void OnCreate()
    {
        animator = Owner.Get<Animator>();
        firstClip = animator?.CurrentState ?? "";
    }

    private void Spawn(AnimationEvent clipEvent, bool isBind, bool isInheritRoration)
    {
        if (clipEvent.Object is not Template template || Preferences.GetInt(DevicePerformance.MemoryLevel) < MinMemoryLevel)
            return;
        var bones = Bones;
        var instance = template.Instantiate();
        Util.SetAllLayer(instance, EffectSceneLayerIds.Models);
        if (instance.Get<CorpsEffectController>() is not { } effect)
            return;
        effects.RemoveAll(earlier => earlier.IsDestroyed);
        effects.Add(effect);
        effect.PlayEffect(Owner, bones, isBind, isInheritRoration);
    }
}
