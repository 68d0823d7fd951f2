/*
 * Hits the target after the request's hit time, then picks further enemies by hit points. They are
 * all picked in that same step, and only their hits and visual effects are staggered by growing
 * delays.
 */
using System.Collections;
using Engine;

namespace GameHost;

/// <summary>Delivery method that hits the target and then further enemies around the caster one by one, lowest hit points first.</summary>
public static class TargetThenWeakestSkillDelivery
{
    private const int LowestHp = 1;

    public static void Hit(SoldierBase caster, in SkillDeliveryRequest request) => caster.StartRoutine(Hitting(caster, request));

    private static IEnumerator Hitting(SoldierBase caster, SkillDeliveryRequest request)
    {
        var effect = request.Effect;
        yield return Wait.StepsFor(request.HitTime);
        HitAfter(0f, caster, request);
        var enemies = caster.UnitsWithin(caster.SkillRange(caster.SkillForRange(effect)), CampIds.Other(caster.m_camp));
        // Keeps the target from being picked again.
        enemies.Remove(request.Target.Uid);
        // Starts at 1 because the target counts: a MultipleCount of 3 adds two enemies, delayed by
        // one and two intervals. Ends early when no enemy is found.
        for (var turn = 1; turn < effect.MultipleCount && BattleToolkits.FindUnit_With_Hp(enemies, LowestHp, null) is { } weakest; turn++)
        {
            enemies.Remove(weakest.uID);
            HitAfter(turn * effect._sDelay_hithand, caster, request.At(weakest));
        }
    }

    private static void HitAfter(float delay, SoldierBase caster, in SkillDeliveryRequest request)
    {
        caster.HitAfter(delay, request);
        caster.ShowVisualEffectAfter(delay, request);
    }
}
