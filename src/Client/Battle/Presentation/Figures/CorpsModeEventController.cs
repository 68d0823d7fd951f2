using Engine;

namespace GameHost;

/// <summary>
/// Lets the clips of a model call up effects where there is no battle and no pool. It answers the same events as
/// <see cref="EffectManager"/>, but takes the template that an event carries instead of its text.
/// </summary>
public sealed class CorpsModeEventController : Component
{
    /// <summary>Devices with a lower level of memory do without.</summary>
    private const int MinMemoryLevel = 2;

    private readonly List<CorpsEffectController> effects = [];
    private Animator? animator;
    private string firstClip = "";

    /// <summary>Made for the first effect: most soldiers never have one.</summary>
    private Dictionary<string, SceneObject> Bones => field ??= Owner.Subtree().GroupBy(o => o.Name).ToDictionary(g => g.Key, g => g.Last());

    public void onEffectLink(AnimationEvent sent) => Spawn(sent, isBind: false, isInheritRoration: false);

    public void onEffectLinkRotation(AnimationEvent sent) => Spawn(sent, isBind: false, isInheritRoration: true);

    public void onEffectLinkPos(AnimationEvent sent) => Spawn(sent, isBind: true, isInheritRoration: false);

    public void onEffectLinkPosAndRotation(AnimationEvent sent) => Spawn(sent, isBind: true, isInheritRoration: true);

    /// <summary>Effects on the body belong to the battle alone.</summary>
    public void onBodyEffectLinkStart(AnimationEvent sent) { }

    /// <inheritdoc cref="onBodyEffectLinkStart"/>
    public void onBodyEffectLinkStop(AnimationEvent sent) { }

    /// <summary>Takes all effects away, and lets the model stand as it did when it was made.</summary>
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

    private void Spawn(AnimationEvent sent, bool isBind, bool isInheritRoration)
    {
        if (sent.Object is not Template template || Preferences.GetInt(DevicePerformance.MemoryLevel) < MinMemoryLevel)
            return;
        var bones = Bones;
        var instance = template.Instantiate();
        Util.SetAllLayer(instance, EffectLayer.OfModels);
        if (instance.Get<CorpsEffectController>() is not { } effect)
            return;
        effects.RemoveAll(earlier => earlier.IsDestroyed);
        effects.Add(effect);
        effect.PlayEffect(Owner, bones, isBind, isInheritRoration);
    }
}
