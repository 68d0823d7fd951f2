using System.Numerics;
using Engine;
using Started = System.Collections.Generic.Dictionary<string, (GameHost.ActionEventsEffect Effect, int Play)>;

namespace GameHost;

/// <summary>
/// The effects that the events of his clips start. The text of such an event names the effect, its int the bind point, and its float
/// says how long it lives. A new effect ends the one of the same name that he started before.
/// </summary>
public sealed partial class EffectManager
{
    /// <summary>The life of an effect on the body for which the event gives none.</summary>
    private const float UntilStopped = 99f;

    private readonly Started actionEventDic = [], bodyEffectDic = [];

    private bool IsSkipped => unit.Exists() && unit.m_skipStatus;

    private bool IsStrengthened => unit.Exists()
        && (unit.IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_StatueExt)
            || unit.IsHaveAttributeType((int)Identifiers.SelfStrengthenSkill_Statue));

    public void onEffectLink(AnimationEvent sent) => Link(sent, turned: false, follows: false);

    public void onEffectLinkRotation(AnimationEvent sent) => Link(sent, turned: true, follows: false);

    public void onEffectLinkPos(AnimationEvent sent) => Link(sent, turned: false, follows: true);

    public void onEffectLinkPosAndRotation(AnimationEvent sent) => Link(sent, turned: true, follows: true);

    public void onkRotationHaveStrengthenBuff(AnimationEvent sent)
    {
        if (IsStrengthened)
            onEffectLinkRotation(sent);
    }

    public void onkRotationNoStrengthenBuff(AnimationEvent sent)
    {
        if (!IsStrengthened)
            onEffectLinkRotation(sent);
    }

    /// <summary>Where he falls. Here the int is the effect's size, in percent.</summary>
    public void onEffectLinkDead(AnimationEvent sent)
    {
        if (unit.Exists() && unit.m_activate)
            Link(actionEventDic, sent.Text, WholeModel, sent.Float, false, false)?.Owner.LocalScale = new Vector3(sent.Int * 0.01f);
    }

    /// <summary>On the whole soldier, until <see cref="onBodyEffectLinkStop"/> or until his skill is broken off.</summary>
    public void onBodyEffectLinkStart(AnimationEvent sent) =>
        Link(bodyEffectDic, sent.Text, WholeModel, sent.Float > 0f ? sent.Float : UntilStopped, turned: true, follows: true);

    public void onBodyEffectLinkStop(AnimationEvent sent)
    {
        if (sent.Text is not null && bodyEffectDic.Remove(sent.Text, out var started))
            End(started);
    }

    /// <summary>Before the eye of the camera.</summary>
    public void onEffectLinkCamera(AnimationEvent sent)
    {
        if (Camera.Main is not { } camera || Link(sent, turned: false, follows: false) is not { } effect)
            return;
        effect.Owner.Parent = camera.Owner;
        effect.Owner.SetLocal(Vector3.Zero, Quaternion.Identity, effect.Owner.LocalScale);
    }

    /// <summary>For the rules: an effect, turned as he is, that nothing but its own time ends.</summary>
    public void onEffectLinkRotation(string? effectStr, float effectTime, int effectBind, bool nSkip) =>
        Tobeload_ActionEventsEffect(effectStr, effectBind, effectTime, isInheritRoration: true, isBind: false, nSkip);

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

    public void StopAllBodyEffect() => EndAll(bodyEffectDic);

    public void StopAllActionEventEffect() => EndAll(actionEventDic);

    private static void EndAll(Started all)
    {
        foreach (var started in all.Values)
            End(started);
        all.Clear();
    }

    /// <summary>An effect that has ended by itself may be playing for another soldier by now.</summary>
    private static void End((ActionEventsEffect Effect, int Play) started)
    {
        if (started.Effect.PlayCount == started.Play)
            started.Effect.SetDelayTime(0f);
    }

    private ActionEventsEffect? Link(AnimationEvent sent, bool turned, bool follows) =>
        Link(actionEventDic, sent.Text, sent.Int, sent.Float, turned, follows);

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
