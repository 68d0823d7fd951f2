using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>What lasts: the effects of buffs, each shown once however many buffs ask for it, and those of the environment.</summary>
public sealed partial class EffectManager
{
    private const int DefaultStateCapacity = 3;

    /// <summary>What a buff does to its effect.</summary>
    private const int Begins = 0, Ends = 1, Restarts = 2;

    /// <summary>As a bind point: where the soldier is, without following him.</summary>
    private const int Unbound = -1;

    private readonly Dictionary<string, StateBuffEffect> effectDic = new(DefaultStateCapacity);
    private readonly Dictionary<string, EnvironmentEffects> environmentEffectDic = [];

    /// <summary>The buffs that show the part of the model that stands for them.</summary>
    private int shaderHolders;

    /// <summary><paramref name="operation"/> 0 holds the effect, 1 lets it go, 2 lets it go and holds it again.</summary>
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
    /// <paramref name="operation"/> 0 shows the part of the model that stands for buffs; 1 hides it, once as many buffs have let it go.
    /// </summary>
    public void RefershShaderEffect(string? effectStr, int operation, bool nSkip)
    {
        if (nSkip || !effectStr.IsResourceName() || operation is not (Begins or Ends))
            return;
        shaderHolders = Math.Max(0, shaderHolders + (operation == Begins ? 1 : -1));
        particleBuffBind?.Active = shaderHolders > 0;
    }

    public void PlayEffect(EffectType nType, string name, int bind)
    {
        if (nType != EffectType.EStateBuffEffect)
            return;
        if (effectDic.GetValueOrDefault(name) is { IsDestroyed: false } shown)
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
        effectDic[name] = effect;
    }

    public void StopEffect(EffectType nType, string name)
    {
        if (nType != EffectType.EStateBuffEffect || !effectDic.TryGetValue(name, out var effect))
            return;
        if (effect.Exists() && effect.GetCurEffectCount() > 0)
        {
            effect.RefershCurEffectCount(false);
            return;
        }
        effectDic.Remove(name);
        if (effect.Exists())
            effect.StopEffect();
    }

    public void StopAllStateEffect()
    {
        foreach (var effect in effectDic.Values)
            if (effect.Exists())
                effect.StopEffect();
        effectDic.Clear();
    }

    /// <summary>
    /// Shows an effect of the environment for <paramref name="dealy"/> seconds from now on, whether or not it is shown already.
    /// </summary>
    public void RefershEffect(EffectType nType, string? name, float dealy, SceneObject? nFollowObject, SceneObject? parent, bool nSkip)
    {
        if (nSkip || nType != EffectType.EEnvironmentEffects || name is null)
            return;
        if (environmentEffectDic.GetValueOrDefault(name) is { IsDestroyed: false } shown)
        {
            shown.RePlayEffect(dealy);
            shown.SetFollowObject(nFollowObject);
        }
        else if (Pools.GetBattlePoolObject(name)?.Get<EnvironmentEffects>() is { } effect)
        {
            environmentEffectDic[name] = effect;
            effect.PlayEffect(name, dealy, nFollowObject, parent);
        }
    }

    public void StopAllEnvironmentEffect()
    {
        foreach (var effect in environmentEffectDic.Values)
            if (effect.Exists())
                effect.StopEffect();
        environmentEffectDic.Clear();
    }

    private void UpdateEnvironmentEffect()
    {
        if (environmentEffectDic.Count == 0)
            return;
        foreach (var (name, effect) in environmentEffectDic)
        {
            if (effect.curTime < effect.delayTime)
                effect.curTime += Time.Delta;
            else if (environmentEffectDic.Remove(name) && effect.Exists())
                effect.StopEffect();
        }
    }
}
