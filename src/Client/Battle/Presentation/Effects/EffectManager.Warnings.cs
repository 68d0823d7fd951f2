/*
 * Takes a marker from a pool, places it by the skill's shape and gives it back when its time is
 * up. A clip event or a direct call leads to ShowWarning, which starts a timer routine for the
 * marker and records both in warnings. The timer removes its own entry, while
 * StopAllEarlyWarningEffect cancels the timers and releases the markers early.
 */
using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Warnings: markers on the ground that show where the soldier's skill is about to hit.</summary>
public sealed partial class EffectManager
{
    /// <summary>Visible warning markers on the ground, each with the routine that will return it to its pool.</summary>
    private readonly Dictionary<SceneObject, Routine> warnings = [];

    private enum SkillWarningShape { AroundTarget = 1, Lane = 2, AroundCaster = 3, WholeField = 4 }

    /// <summary>Handles an event of the soldier's clip. Its int is the skill's id.</summary>
    public void onPlayEarlyWarningEffect(AnimationEvent clipEvent)
    {
        if (unit.Exists() && unit.FindInBook(clipEvent.Int) is { } skill)
            ShowWarning(skill, unit.CurTargetUnit);
    }

    /// <summary>Shows the warning of a skill, if any.</summary>
    public void ShowWarning(BattleSequenceSkillInfo skill, CUnit? target)
    {
        var shape = (SkillWarningShape)skill._isShowWarnEffect;
        // The cast accepts any number, so this range check is what makes a value such as 0 or 5
        // show no warning.
        if (shape is < SkillWarningShape.AroundTarget or > SkillWarningShape.WholeField || !target.Exists() || IsSkipped)
            return;
        if (!skill._warnEffectName.IsResourceName() || Pools.GetBattlePoolObject(skill._warnEffectName) is not { } mark)
            return;
        Place(mark, shape, skill, target);
        if (shape is SkillWarningShape.AroundTarget or SkillWarningShape.Lane)
            mark.GetInSubtree<EffectActions>().FirstOrDefault()?.PlayAction(skill._warnEffectTime);
        warnings[mark] = StartRoutine(TimeOutCallback(skill._warnEffectTime, mark));
    }

    public void StopAllEarlyWarningEffect()
    {
        foreach (var (mark, timer) in warnings)
        {
            // A timer left running would return the marker a second time, perhaps while it is in
            // use again.
            StopRoutine(timer);
            ReleaseWarning(mark);
        }
        warnings.Clear();
    }

    private static void ReleaseWarning(SceneObject mark)
    {
        // The object's name selects the pool, so it must match the effect name under which the
        // marker was taken.
        if (mark.Exists())
            Pools.ReturnBattleObjectToPool(mark.Name, mark);
    }

    private void Place(SceneObject mark, SkillWarningShape shape, BattleSequenceSkillInfo skill, CUnit target)
    {
        var round = new Vector3(skill._warnEffectRadius, 1f, skill._warnEffectRadius);
        if (shape == SkillWarningShape.AroundTarget)
        {
            // As a child of the target the marker moves with it; the other shapes hang on the
            // caster's parent.
            mark.Parent = target.GetBind(ROLE_EFFECT_BIND.ParticleView) ?? target.Owner;
            (mark.LocalPosition, mark.Scale) = (Vector3.Zero, round);
            return;
        }
        mark.Parent = Owner.Parent;
        mark.SetLocal(Vector3.Zero, Quaternion.Identity, mark.LocalScale);
        if (shape == SkillWarningShape.WholeField)
            return;
        mark.Position = NodeOf(WholeModel).Position;
        // Dropping the height keeps the marker level: an offset of (3, 2, 4) gives the direction
        // (3, 0, 4).
        mark.Rotation = RotationMath.LookRotation((target.Owner.Position - Owner.Position) with { Y = 0f });
        var (width, length) = SkillRectangleCorners.SidesOf(skill._warnEffectRect);
        // A lane of width 2 and length 6 gets the scale (2, 1, 6), with its length along the
        // direction to the target.
        mark.LocalScale = shape == SkillWarningShape.Lane ? new Vector3(width, 1f, length) : round;
    }

    private IEnumerator TimeOutCallback(float delay, SceneObject mark)
    {
        yield return Yielders.GetWaitForSeconds(delay);
        warnings.Remove(mark);
        ReleaseWarning(mark);
    }
}
