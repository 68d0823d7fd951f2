using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Short effects: the flashes of hits on the soldier, and the effects of the skills that it casts.</summary>
public sealed partial class EffectManager
{
    /// <summary>
    /// Maximum random offset of the flash of a hit along each axis, in world units. It makes several hits distinguishable.
    /// </summary>
    private const float MaxFlashOffset = 0.1f;

    private readonly List<MomentAnimator> flashes = new(8);

    /// <summary>The visible effects of the soldier's skills, each with the routine that will stop it.</summary>
    private readonly Dictionary<ModeEffect, Routine> skillEffects = [];

    private Action<MomentAnimator> RemoveFlash => field ??= flash => flashes.Remove(flash);

    /// <summary>Shows the flash of a hit.</summary>
    public void RefershEffect(EffectType nType, BattleHarmInfo hit, bool nSkip)
    {
        if (!nSkip && nType == EffectType.EMomentAnimator && hit.effectStr.IsResourceName())
            ShowHit(hit.effectStr, hit.effectBind, hit.effectCategory, hit._targetRotation);
    }

    /// <summary>
    /// Shows the flash of a hit after a delay. The caller must start the routine. With <paramref name="category"/> 1 or more the flash is
    /// rotated by <paramref name="targetRotation"/>.
    /// </summary>
    public IEnumerator PlayHitEffect(string effectStr, float delay, int effectBind, int category, Quaternion targetRotation)
    {
        yield return Wait.StepsFor(delay);
        if (!IsDestroyed)
            ShowHit(effectStr, effectBind, category, targetRotation);
    }

    /// <summary>Shows a flash at a position on the field, for example where a projectile has landed.</summary>
    public void PlayHitEffectByPos(string? effectStr, Vector3 position, SceneObject? parent, bool nSkip)
    {
        if (nSkip || !effectStr.IsResourceName() || !parent.Exists() || Pools.GetMomentAnimatorToOutScreen(effectStr) is not { } flash)
            return;
        flash.Owner.Parent = parent;
        flash.Owner.Position = position + new Vector3(RandomOffset(), RandomOffset(), RandomOffset());
        Play(flash);
    }

    public void StopAllMomentEffect()
    {
        for (var i = flashes.Count - 1; i >= 0; i--)
            flashes[i].StopEffect();
    }

    /// <summary>
    /// Shows the effect of a skill, with the duration and size that <paramref name="skill"/> defines. <paramref name="target"/> selects its
    /// position: that of <paramref name="unit"/>, <paramref name="position"/> or the caster.
    /// </summary>
    public void PlayEffect(CUnit? unit, Vector3 position, STarget target, string? name, BattleSkillInfo skill, float delay = 0f)
    {
        if (!name.IsResourceName() || Pools.GetModeEffectToOutScreen(name) is not { } effect)
            return;
        var bip = Owner.Child(EffectName.Bip) ?? Owner;
        var (parent, place) = target switch
        {
            STarget.Target when unit.Exists() => (unit.Owner.Parent, unit.Owner.Position),
            STarget.Other => (Owner.Parent, position),
            _ => (bip, bip.Position),
        };
        if (skill._modeResScale > 0f)
            effect.Owner.LocalScale = new Vector3(skill._modeResScale);
        effect.InheritRoration(Owner.Rotation);
        effect.Owner.SetParent(parent, keepWorld: true);
        effect.Owner.Position = place;
        effect.PlayEffect();
        if (StartRoutine(ReturnModeEffectIE(effect, skill._sustainTime)) is { IsDone: false } end)
            skillEffects[effect] = end;
    }

    public void StopAllModeEffect()
    {
        foreach (var (effect, end) in skillEffects)
        {
            StopRoutine(end);
            if (effect.Exists())
                effect.StopEffect();
        }
        skillEffects.Clear();
    }

    private static float RandomOffset() => RandomSource.Cosmetic.Range(-MaxFlashOffset, MaxFlashOffset);

    private void ShowHit(string name, int bind, int category, Quaternion rotation)
    {
        if (Pools.GetMomentAnimatorToOutScreen(name) is not { } flash)
            return;
        flash.Owner.Parent = NodeOf(bind);
        flash.Owner.LocalPosition = new Vector3(RandomOffset(), 0f, RandomOffset());
        flash.Owner.Rotation = category < 1 ? Quaternion.Identity : rotation;
        Play(flash);
    }

    private void Play(MomentAnimator flash)
    {
        flashes.Add(flash);
        flash.PlayEffect(unit, RemoveFlash);
    }

    private IEnumerator ReturnModeEffectIE(ModeEffect effect, float seconds)
    {
        yield return Wait.StepsFor(seconds);
        skillEffects.Remove(effect);
        if (effect.Exists())
            effect.StopEffect();
    }
}
