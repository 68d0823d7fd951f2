using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Long effects: those of buffs, each shown only once however many buffs use it, and those of the environment.</summary>
public sealed partial class EffectManager
{
    private const int DefaultStateCapacity = 3;

    /// <summary>
    /// Values of "operation" in <see cref="RefershStateEffect"/>: a buff that uses a visual effect begins, ends or restarts. Several buffs
    /// can share the effect.
    /// </summary>
    private const int Begins = 0, Ends = 1, Restarts = 2;

    /// <summary>Bind point number for an effect that appears at the soldier's position, but does not follow the soldier.</summary>
    private const int Unbound = -1;

    private readonly Dictionary<string, StateBuffEffect> buffEffects = new(DefaultStateCapacity);
    private readonly Dictionary<string, EnvironmentEffects> environmentEffects = [];

    /// <summary>
    /// Number of active buffs that need the model's part <see cref="EffectName.Particle_View_Buff"/>, which is hidden at 0.
    /// </summary>
    private int buffPartUserCount;

    /// <summary>
    /// Updates the effect of a buff: <paramref name="operation"/> 0 adds a user, 1 removes a user, 2 removes and adds a user.
    /// </summary>
    public void RefershStateEffect(string? effectStr, int effectBind, int operation, bool nSkip)
    {
        if (nSkip || !effectStr.IsResourceName())
            return;
        if (operation is Ends or Restarts)
            StopEffect(EffectType.EStateBuffEffect, effectStr);
        if (operation is Begins or Restarts)
            PlayEffect(EffectType.EStateBuffEffect, effectStr, effectBind);
    }

    /// <summary>
    /// Updates the part of the model that is only visible during a buff: <paramref name="operation"/> 0 adds a user, 1 removes a user.
    /// Without users it is hidden.
    /// </summary>
    public void RefershShaderEffect(string? effectStr, int operation, bool nSkip)
    {
        if (nSkip || !effectStr.IsResourceName() || operation is not (Begins or Ends))
            return;
        buffPartUserCount = Math.Max(0, buffPartUserCount + (operation == Begins ? 1 : -1));
        particleBuffBind?.Active = buffPartUserCount > 0;
    }

    /// <summary>Shows the effect of a buff, or adds a user if it is already visible. Ignores other types.</summary>
    public void PlayEffect(EffectType nType, string name, int bind)
    {
        if (nType != EffectType.EStateBuffEffect)
            return;
        if (buffEffects.GetValueOrDefault(name) is { IsDestroyed: false } shown)
        {
            shown.RefershCurEffectCount(true);
            return;
        }
        if (Pools.GetStateBuffEffectToOutScreen(name) is not { } effect)
            return;
        if (bind != Unbound && effect.mIsBind)
            AttachEffect(effect.Owner, bind);
        else
            effect.Owner.Position = NodeOf(bind).Position;
        effect.Owner.Scale = effect.IsUnScale ? Vector3.One : SoldierScale;
        effect.PlayEffect();
        buffEffects[name] = effect;
    }

    /// <summary>Removes a user of a buff's effect, and ends the effect after the last user. Ignores other types.</summary>
    public void StopEffect(EffectType nType, string name)
    {
        if (nType != EffectType.EStateBuffEffect || !buffEffects.TryGetValue(name, out var effect))
            return;
        if (effect.Exists() && effect.GetCurEffectCount() > 0)
        {
            effect.RefershCurEffectCount(false);
            return;
        }
        buffEffects.Remove(name);
        if (effect.Exists())
            effect.StopEffect();
    }

    public void StopAllStateEffect()
    {
        foreach (var effect in buffEffects.Values)
            if (effect.Exists())
                effect.StopEffect();
        buffEffects.Clear();
    }

    /// <summary>
    /// Shows an effect of the environment for <paramref name="dealy"/> seconds from now on.
    /// If it is already visible, its time starts again.
    /// </summary>
    public void RefershEffect(EffectType nType, string? name, float dealy, SceneObject? nFollowObject, SceneObject? parent, bool nSkip)
    {
        if (nSkip || nType != EffectType.EEnvironmentEffects || name is null)
            return;
        if (environmentEffects.GetValueOrDefault(name) is { IsDestroyed: false } shown)
        {
            shown.RePlayEffect(dealy);
            shown.SetFollowObject(nFollowObject);
        }
        else if (Pools.GetBattlePoolObject(name)?.Get<EnvironmentEffects>() is { } effect)
        {
            environmentEffects[name] = effect;
            effect.PlayEffect(name, dealy, nFollowObject, parent);
        }
    }

    public void StopAllEnvironmentEffect()
    {
        foreach (var effect in environmentEffects.Values)
            if (effect.Exists())
                effect.StopEffect();
        environmentEffects.Clear();
    }

    private void UpdateEnvironmentEffect()
    {
        if (environmentEffects.Count == 0)
            return;
        foreach (var (name, effect) in environmentEffects)
        {
            if (effect.curTime < effect.delayTime)
                effect.curTime += Time.Delta;
            else if (environmentEffects.Remove(name) && effect.Exists())
                effect.StopEffect();
        }
    }
}
