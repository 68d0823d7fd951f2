using System.Collections;
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Fires the trap: shows the skill's effect, and delivers its effect units one after another.</summary>
public sealed partial class CAmbush
{
    /// <summary>True while the time of the skill's effect lasts, even if it is not shown.</summary>
    private bool iActionSkilling;

    /// <summary>
    /// Remaining seconds for which the trap is busy delivering the effect units
    /// of its skill: one interval for each. Until then, it does not fire again.
    /// </summary>
    private float skillTime;

    private bool IsFiring => iActionSkilling || skillTime > 0f;

    internal void StopFiring()
    {
        player.StopAll();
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

    /// <summary>Delivers an effect unit. A disabled one is skipped, and enabled again for the next time.</summary>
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
            player.Play(part._modeName, part._sustainTime, Owner.Parent)?.Position = new Vector3(part._sTargetX, 0f, part._sTargetY);
        else if (part._sTarget == (int)STarget.Other)
            ShowAtTrap(part._modeName, part._sustainTime);
        else
            player.Play(part._modeName, part._sustainTime, Owner);
    }

    /// <summary>
    /// Plays a visual effect for this many seconds, at the trap's position and rotation, but with the effect's own scale.
    /// </summary>
    /// <param name="name">Name of the visual effect.</param>
    private void ShowAtTrap(string? name, float seconds)
    {
        if (player.Play(name, seconds, Owner.Parent) is { } shown)
            (shown.Position, shown.Rotation) = (Owner.Position, Owner.Rotation);
    }
}
