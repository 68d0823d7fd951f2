using System.Numerics;
using Engine;
using Started = System.Collections.Generic.Dictionary<string, (GameHost.ActionEventsEffect Effect, int Play)>;

namespace GameHost;

/// <summary>
/// Effects that the events of the soldier's clips start. The event's text names the effect, its int is the bind point, and its float is the
/// duration in seconds. A new effect ends an earlier effect of the same name.
/// </summary>
public sealed partial class EffectManager
{
    /// <summary>
    /// Duration, in seconds, of an effect on the soldier's body if the animation event gives none. So long that the effect lasts until it
    /// is stopped.
    /// </summary>
    private const float UntilStopped = 99f;

    private readonly Started clipEffects = [], bodyEffects = [];

    private bool IsSkipped => unit.Exists() && unit.m_skipStatus;

    private bool IsStrengthened => unit.Exists()
        && (unit.IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_StatueExt)
            || unit.IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_Statue));

    public void onEffectLink(AnimationEvent clipEvent) => Link(clipEvent, turned: false, follows: false);

    public void onEffectLinkRotation(AnimationEvent clipEvent) => Link(clipEvent, turned: true, follows: false);

    public void onEffectLinkPos(AnimationEvent clipEvent) => Link(clipEvent, turned: false, follows: true);

    public void onEffectLinkPosAndRotation(AnimationEvent clipEvent) => Link(clipEvent, turned: true, follows: true);

    public void onkRotationHaveStrengthenBuff(AnimationEvent clipEvent)
    {
        if (IsStrengthened)
            onEffectLinkRotation(clipEvent);
    }

    public void onkRotationNoStrengthenBuff(AnimationEvent clipEvent)
    {
        if (!IsStrengthened)
            onEffectLinkRotation(clipEvent);
    }

    /// <summary>Shows an effect where the soldier dies. For this event the int is the effect's size in percent.</summary>
    public void onEffectLinkDead(AnimationEvent clipEvent)
    {
        if (unit.Exists() && unit.m_activate)
            Link(clipEffects, clipEvent.Text, WholeModel, clipEvent.Float, false, false)?.Owner.LocalScale =
                new Vector3(clipEvent.Int * 0.01f);
    }

    /// <summary>Shows an effect on the whole soldier, until <see cref="onBodyEffectLinkStop"/> or until its skill is interrupted.</summary>
    public void onBodyEffectLinkStart(AnimationEvent clipEvent) =>
        Link(bodyEffects, clipEvent.Text, WholeModel, clipEvent.Float > 0f ? clipEvent.Float : UntilStopped, turned: true, follows: true);

    public void onBodyEffectLinkStop(AnimationEvent clipEvent)
    {
        if (clipEvent.Text is not null && bodyEffects.Remove(clipEvent.Text, out var started))
            End(started);
    }

    /// <summary>Shows an effect in front of the camera.</summary>
    public void onEffectLinkCamera(AnimationEvent clipEvent)
    {
        if (Camera.Main is not { } camera || Link(clipEvent, turned: false, follows: false) is not { } effect)
            return;
        effect.Owner.Parent = camera.Owner;
        effect.Owner.SetLocal(Vector3.Zero, Quaternion.Identity, effect.Owner.LocalScale);
    }

    /// <summary>
    /// Shows an effect with the soldier's rotation. Only its own duration ends it, because it is not registered
    /// as an effect of the soldier.
    /// </summary>
    public void onEffectLinkRotation(string? effectStr, float effectTime, int effectBind, bool nSkip) =>
        Tobeload_ActionEventsEffect(effectStr, effectBind, effectTime, isInheritRoration: true, isBind: false, nSkip);

    /// <summary>Shows an effect at a bind point, which it follows with <paramref name="isBind"/>. Null when it cannot be shown.</summary>
    public ActionEventsEffect? Tobeload_ActionEventsEffect(
        string? effectName, int effectBind, float nPlayTime, bool isInheritRoration, bool isBind, bool nSkip)
    {
        if (nSkip || !effectName.IsResourceName() || Pools.GetActionEventsEffectToOutScreen(effectName) is not { } effect)
            return null;
        if (isBind)
        {
            AttachEffect(effect.Owner, effectBind);
            effect.Owner.LocalScale = Vector3.One;
        }
        else
        {
            effect.Owner.Position = NodeOf(effectBind).Position;
        }
        if (isInheritRoration)
            effect.InheritRoration(Owner.Rotation);
        effect.RePlayEffect(nPlayTime, unit.Exists() ? unit.m_camp : (int)Camp.Self);
        return effect;
    }

    public void StopAllBodyEffect() => EndAll(bodyEffects);

    public void StopAllActionEventEffect() => EndAll(clipEffects);

    private static void EndAll(Started all)
    {
        foreach (var started in all.Values)
            End(started);
        all.Clear();
    }

    /// <summary>
    /// Ends a visual effect that this soldier has started. Does nothing if the effect has ended already, because another soldier may be
    /// using its object.
    /// </summary>
    private static void End((ActionEventsEffect Effect, int Play) started)
    {
        if (started.Effect.PlayCount == started.Play)
            started.Effect.SetDelayTime(0f);
    }

    private ActionEventsEffect? Link(AnimationEvent clipEvent, bool turned, bool follows) =>
        Link(clipEffects, clipEvent.Text, clipEvent.Int, clipEvent.Float, turned, follows);

    private ActionEventsEffect? Link(Started all, string? name, int bind, float seconds, bool turned, bool follows)
    {
        if (!name.IsResourceName())
            return null;
        if (all.Remove(name, out var earlier))
            End(earlier);
        var effect = Tobeload_ActionEventsEffect(name, bind, seconds, turned, follows, IsSkipped);
        if (effect is not null)
            all[name] = (effect, effect.PlayCount);
        return effect;
    }
}
