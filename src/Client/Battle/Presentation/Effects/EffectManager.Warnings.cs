using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The mark on the ground that shows where his skill is about to fall.</summary>
public sealed partial class EffectManager
{
    /// <summary>Each mark with the routine that will give it back.</summary>
    private readonly Dictionary<SceneObject, Routine> warnings = [];

    private enum WarningShape { AroundTarget = 1, Lane = 2, AroundCaster = 3, WholeField = 4 }

    /// <summary>An event of his clip; its int is the skill.</summary>
    public void onPlayEarlyWarningEffect(AnimationEvent sent)
    {
        if (unit.Exists() && unit.FindInBook(sent.Int) is { } skill)
            ShowWarning(skill, unit.CurTargetUnit);
    }

    /// <summary>Shows the mark that the skill names, if it has one.</summary>
    public void ShowWarning(BattleSequenceSkillInfo skill, CUnit? target)
    {
        var shape = (WarningShape)skill._isShowWarnEffect;
        if (shape is < WarningShape.AroundTarget or > WarningShape.WholeField || !target.Exists() || IsSkipped)
            return;
        if (!skill._warnEffectName.IsResourceName() || Pools.GetBattlePoolObject(skill._warnEffectName) is not { } mark)
            return;
        Place(mark, shape, skill, target);
        if (shape is WarningShape.AroundTarget or WarningShape.Lane)
            mark.GetBelow<EffectActions>().FirstOrDefault()?.PlayAction(skill._warnEffectTime);
        warnings[mark] = StartRoutine(TimeOutCallback(skill._warnEffectTime, mark));
    }

    public void StopAllEarlyWarningEffect()
    {
        foreach (var (mark, timer) in warnings)
        {
            StopRoutine(timer);
            ReleaseWarning(mark);
        }
        warnings.Clear();
    }

    private static void ReleaseWarning(SceneObject mark)
    {
        if (mark.Exists())
            Pools.ReturnBattleObjectToPool(mark.Name, mark);
    }

    private void Place(SceneObject mark, WarningShape shape, BattleSequenceSkillInfo skill, CUnit target)
    {
        var round = new Vector3(skill._warnEffectRadius, 1f, skill._warnEffectRadius);
        if (shape == WarningShape.AroundTarget)
        {
            mark.Parent = target.GetBind(ROLE_EFFECT_BIND.ParticleView) ?? target.Owner;
            (mark.LocalPosition, mark.Scale) = (Vector3.Zero, round);
            return;
        }
        mark.Parent = Owner.Parent;
        mark.SetLocal(Vector3.Zero, Quaternion.Identity, mark.LocalScale);
        if (shape == WarningShape.WholeField)
            return;
        mark.Position = NodeOf(WholeModel).Position;
        mark.Rotation = EulerRotation.LookRotation((target.Owner.Position - Owner.Position) with { Y = 0f });
        var (width, length) = SkillAreaSize.SidesOf(skill._warnEffectRect);
        mark.LocalScale = shape == WarningShape.Lane ? new Vector3(width, 1f, length) : round;
    }

    private IEnumerator TimeOutCallback(float delay, SceneObject mark)
    {
        yield return Yielders.GetWaitForSeconds(delay);
        warnings.Remove(mark);
        ReleaseWarning(mark);
    }
}
