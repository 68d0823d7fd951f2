using System.Collections;
using System.Runtime.InteropServices;
using Engine;

namespace GameHost;

/// <summary>Gives the unit a chance to hit back at an enemy that hits it. The passive's cooldown is tracked per attacker.</summary>
public sealed class CounterattackAbility : UnitAbility
{
    /// <summary>
    /// A cooldown with no more than this many seconds left counts as expired. Allows for rounding errors, since cooldowns are counted down
    /// step by step.
    /// </summary>
    private const float CooldownTolerance = 1e-5f;

    private const float MarkTime = 999f;

    private readonly Dictionary<uint, float> cooldowns = [];
    private Passive passive = Passive.None;

    /// <summary>
    /// Hits back at an attacker of the other camp, if the passive's random chance succeeds and its
    /// cooldown for this attacker has expired. Call it from <see cref="CUnit.UpdateCounterattack"/>.
    /// </summary>
    public void TryCounterattack(CUnit attacker)
    {
        if (attacker.m_camp == Unit.m_camp || cooldowns.ContainsKey(attacker.uID))
            return;
        foreach (var result in passive)
        {
            if (result._uidExtData is not { } effect || Game.Current.Random.NextFraction() >= effect._probability
                || FollowUpChain.Extend(effect, Unit) is not { } chain)
                continue;
            using var cause = new RoutineContext(chain);
            Unit.StartRoutine(Countering(effect, attacker, result._pskillCD));
        }
    }

    protected internal override void OnReset() => cooldowns.Clear();

    protected internal override void OnSetUp()
    {
        passive = Unit.FindPassive(PassiveResultsType.Result_Skill_Counterattack);
        if (passive.First?._effectMode_Opp is { Length: > 0 } mark)
            Unit.GetEffectManager()?.onEffectLinkRotation(mark, MarkTime, (int)ROLE_EFFECT_BIND.Body, Unit.m_skipStatus);
    }

    protected internal override void OnStep()
    {
        foreach (var attacker in cooldowns.Keys)
        {
            if ((CollectionsMarshal.GetValueRefOrNullRef(cooldowns, attacker) -= Time.FixedStep) <= CooldownTolerance)
                cooldowns.Remove(attacker);
        }
    }

    private IEnumerator Countering(BattleSkillInfo effect, UnitRef attacker, float cooldown)
    {
        yield return Wait.NextStep;
        if (attacker.Unit is { } target)
            Unit.Apply(effect, target, target.Position);
        if (cooldown > CooldownTolerance)
            cooldowns[attacker.Uid] = cooldown;
    }
}
