using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>One firing: the skill's effect, and its effect units one after another.</summary>
public sealed partial class CAmbush
{
    /// <summary>The time of the skill's effect is not over, whether it is seen or not.</summary>
    private bool iActionSkilling;

    /// <summary>Seconds that the effect units still take.</summary>
    private float skillTime;

    private bool IsFiring => iActionSkilling || skillTime > 0f;

    internal void StopFiring()
    {
        effects.StopAll();
        StopAllRoutines();
    }

    private void TriggerAmbush()
    {
        if (IsFiring)
            return;
        StartRoutine(PlayEffect_TakeHand_IE());
        StartRoutine(UseSkill_Unit_Callback());
        var parts = skill._battleSkillInfoVec ?? [];
        skillTime = skill._intervalTime * parts.Count;
        for (var i = 0; i < parts.Count; i++)
            StartRoutine(UseSkill__Base_IE(parts[i], skill._delay_takehand + skill._delay_logic + skill.EvenDelayFor(i), i));
    }

    private IEnumerator UseSkill_Unit_Callback()
    {
        iActionSkilling = true;
        yield return Wait.Seconds(skill._delay_takehand + skill._sustainTime);
        iActionSkilling = false;
    }

    /// <summary>An effect unit that is switched off misses one firing.</summary>
    private IEnumerator UseSkill__Base_IE(BattleSkillInfo part, float delay, int index)
    {
        if (delay > 0f)
            yield return Wait.Seconds(delay);
        var wasOn = part._enable;
        part._enable = true;
        if (!wasOn || (Trajectory)part._trajectory is Trajectory.Bullet or Trajectory.Link or Trajectory.Disperse)
            yield break;
        if (part._sDelay_takeHand > 0f)
            yield return Wait.Seconds(part._sDelay_takeHand);
        Logic_IE(part, index);
        if (index == 0 && !skipStatus)
            ShowPart(part);
    }

    private IEnumerator PlayEffect_TakeHand_IE()
    {
        yield return Wait.StepsFor(skill._delay_takehand);
        if (!skipStatus)
            ShowAtTrap(skill._effectMode, skill._sustainTime);
    }

    private void ShowPart(BattleSkillInfo part)
    {
        if (part._sTarget == (int)STarget.Custom)
            effects.Play(part._modeName, part._sustainTime, Owner.Parent)?.Position = new Vector3(part._sTargetX, 0f, part._sTargetY);
        else if (part._sTarget == (int)STarget.Other)
            ShowAtTrap(part._modeName, part._sustainTime);
        else
            effects.Play(part._modeName, part._sustainTime, Owner);
    }

    /// <summary>Where the trap is, but not as large.</summary>
    private void ShowAtTrap(string? name, float seconds)
    {
        if (effects.Play(name, seconds, Owner.Parent) is { } shown)
            (shown.Position, shown.Rotation) = (Owner.Position, Owner.Rotation);
    }
}
