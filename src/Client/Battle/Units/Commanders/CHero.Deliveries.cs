/*
 * Runs the effect units of a cast as timed routines. SendEffects starts one routine per unit, and
 * each waits out its own delay, starts its visual and waits again for the moment of the hit. The
 * trajectory then picks the outcome: a chain, a change of weapon cooldowns, or a single landing.
 * Chains also end in Land, once per soldier, so the scope of the effect unit decides there who is
 * affected.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;

namespace GameHost;

/// <summary>Delivers the effect units of a cast: their delays, visuals and chains, until they land.</summary>
public sealed partial class CHero
{
    private const float BoltSeconds = 0.5f;

    private void SendEffects(BattleSequenceSkillInfo skill, SceneObject goal, Func<BattleSequenceSkillInfo, int, float> delayOf)
    {
        var place = GetGoldPos(goal, skill._isBehined);
        // Set before the routines start, because they hold dictTroop itself and read it only after
        // their delays.
        isTroopMapInUse = true;
        for (var i = 0; i < skill._battleSkillInfoVec?.Count; i++)
            StartRoutine(UseSkill__Base_IE(skill, i, place, skill._delay_logic + delayOf(skill, i), dictTroop));
    }

    private IEnumerator UseSkill__Base_IE(BattleSequenceSkillInfo skill, int index, Place place, float delay, Troops chosen)
    {
        yield return Wait.StepsFor(delay);
        var effect = skill._battleSkillInfoVec![index];
        var way = (Trajectory)effect._trajectory;
        // For these two trajectories the routine ends here, with no visual and no landing.
        if (way is Trajectory.Bullet or Trajectory.Disperse)
            yield break;
        if (way is not (Trajectory.Link or Trajectory.WeaponSkill))
        {
            // The scattered point replaces the old one for both the visual and the landing, so the
            // two stay together.
            place = place with { Position = SkillQuadrantScatter.Scatter(place.Position, skill, index) };
            if (effect._modeName.IsResourceName() && skill.ShowsEffectOf(index) && !skipStatus)
                StartRoutine(PlaySkill_TakeHand_IE(effect, place));
        }

        // The visual's routine waits for _sDelay_takeHand by itself, in parallel. With 0.3 and
        // 0.2, the visual appears after 0.3 seconds and the effect lands after 0.5.
        yield return Wait.StepsFor(effect._sDelay_takeHand + effect._sDelay_hithand);
        if (way == Trajectory.Link)
            RunChain(effect, place.Position, skill._linkChange, index, chosen);
        else if (way == Trajectory.WeaponSkill)
            AdjustWeaponCooldowns(effect);
        else
            Land(new SkillEffectContext(this, effect, place.Position, index), place.Rotation, chosen);
    }

    private IEnumerator PlaySkill_TakeHand_IE(BattleSkillInfo effect, Place place)
    {
        yield return Wait.StepsFor(effect._sDelay_takeHand);
        var where = (STarget)effect._sTarget;
        var parent = where is STarget.Other or STarget.Custom ? Owner.Parent : Owner;
        var shown = player.Play(effect._modeName, effect._sustainTime, parent, effect._modeResScale);
        if (where == STarget.Other)
            place.ApplyTo(shown);
        else if (where == STarget.Custom)
            shown?.Position = new Vector3(effect._sTargetX, 0f, effect._sTargetY);
    }

    /// <summary>Applies an effect unit to a chain of soldiers, one after another. Its strength changes from soldier to soldier.</summary>
    /// <param name="strengthChange">Change of the strength with each further soldier.</param>
    /// <param name="chosen">The troops that the cast has aimed at.</param>
    private void RunChain(BattleSkillInfo effect, Vector3 start, float strengthChange, int index, Troops chosen)
    {
        // The chain is complete before the first hit, so hits can't change who belongs to it. It
        // must be a list of its own, since Land can refill dictObj.
        var chain = CollectObject_Link(effect, start);
        for (var k = 0; k < chain.Count; k++)
        {
            if (k > 0 && !skipStatus)
                player.Link(effect._modeName, BoltSeconds, chain[k - 1], chain[k]);
            // Each step is computed from the unchanged effect unit: a strengthChange of -10 passes
            // 0, -10, -20 to successive soldiers.
            var link = BattleSkillsLogic.TransformPercentBattleSkillInfo(effect, k * strengthChange);
            Land(new SkillEffectContext(this, link, chain[k].Position, index), chain[k].Owner.Rotation, chosen);
        }
    }

    /// <summary>
    /// Finds the soldiers of a chain. Each search starts at the soldier last examined, even if that soldier was on the wrong side.
    /// </summary>
    private List<CUnit> CollectObject_Link(BattleSkillInfo effect, Vector3 from)
    {
        var wanted = (STarget)effect._sTarget switch { STarget.Self => camp, STarget.Other => CampIds.Other(camp), _ => CampIds.Both };
        var chain = new List<CUnit>();
        // A pass adds one soldier at most, so the chain can end up shorter than Acount.
        for (var pass = 0; pass < effect.Acount; pass++)
        {
            dictObj.Clear();
            Battlefield.CollectRound(from.X, from.Z, effect.GetRadius(), dictObj, CampIds.Both);
            foreach (var unit in dictObj.Values.Where(u => !chain.Contains(u)))
            {
                // Moves only the centre of the next pass; the soldiers of this pass are already
                // collected.
                from = unit.Position;
                if (unit.m_camp != wanted)
                    continue;
                chain.Add(unit);
                break;
            }
        }
        return chain;
    }
}
