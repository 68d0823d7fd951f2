using System.Numerics;
using Engine;
using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Determines which soldiers a commander's effect unit hits. Unlike a soldier, a commander has only a point as target.</summary>
public sealed partial class CHero
{
    private readonly Units dictObj = [];

    /// <summary>Applies an effect unit immediately, with <paramref name="hero"/> as its sender. Ignores <paramref name="iHit"/>.</summary>
    public void Logic_IE(CHero hero, Vector3 nTargetPosition, Quaternion r, bool iHit, BattleSkillInfo battleSkillInfo, int nIndex) =>
        Land(new SkillEffectContext(hero, battleSkillInfo, nTargetPosition, nIndex), r, dictTroop);

    /// <summary>Called when a projectile of the commander has touched a soldier.</summary>
    public bool UseSkill_Projectile_Callback(
        CHero hero, BattleSkillInfo battleSkillInfo, CUnit nTarget, Vector3 nTargetPosition, int nIndex)
    {
        Executor.Affect(new SkillEffectContext(hero, battleSkillInfo, nTargetPosition, nIndex), nTarget);
        return true;
    }

    private void Land(in SkillEffectContext context, Quaternion rotation, Troops chosen)
    {
        var summons = context.Effect._impacts == (int)Impacts.Summon;
        switch ((ScopeType)context.Effect.Scope)
        {
            case ScopeType.Single or ScopeType.MultipleSingle when summons:
                Executor.SummonFunction_Hero(this, null, context.Effect, context.Point, nameof(CHero));
                break;
            case ScopeType.Single or ScopeType.MultipleSingle:
                AffectNearest(context, Collect(context, rotation));
                break;
            case ScopeType.Part or ScopeType.MultiplePart when summons:
                foreach (var unit in Collect(context, rotation).Values.Take(context.Effect.Acount).ToArray())
                    Executor.SummonFunction_Hero(this, unit, context.Effect, unit.Position, nameof(CHero));
                break;
            case ScopeType.Part or ScopeType.MultiplePart:
                foreach (var unit in Collect(context, rotation).Values.Where(u => u.IsAlive()).Take(context.Effect.Acount))
                    Executor.Affect(context, unit);
                break;
            case ScopeType.FullField when HarmOrHelpRules.HarmsAndHelps(context.Effect):
                HelpFriendsAndHarmEnemies(context);
                break;
            case ScopeType.FullField:
                Executor.AffectField(context);
                break;
            case ScopeType.Team when LinkSkillsDic.ContainsKey(context.Effect._sid) || _skillsMap.ContainsKey(context.Effect._sid):
                AffectTroops(context, chosen);
                break;
        }
    }

    private Units Collect(in SkillEffectContext context, Quaternion rotation)
    {
        var (effect, anchor) = (context.Effect, (CollectionAnchors)context.Effect._collectionAnchors);
        dictObj.Clear();
        Executor.GetDestinationObjects(context.Point, effect._rect, effect.GetRadius(), dictObj, rotation, CampIds.Both, anchor: anchor);
        return dictObj;
    }

    /// <summary>
    /// Applies an effect unit only to the soldier nearest to its point. No other soldier is hit if the nearest
    /// is dead or on the wrong side.
    /// </summary>
    private void AffectNearest(in SkillEffectContext context, Units found)
    {
        var point = context.Point;
        var nearest = found.Values.Reverse().MinBy(unit => Vector3.Distance(unit.Position, point));
        if (nearest is null)
            Log.Info("----------------find not obj------------------------");
        else if (nearest.IsAlive())
            Executor.Affect(context, nearest);
    }

    /// <summary>
    /// Applies an effect unit to all living soldiers on the field. Friends are helped by the effect unit itself, and enemies are harmed by
    /// its follow-up effect units.
    /// </summary>
    private void HelpFriendsAndHarmEnemies(in SkillEffectContext context)
    {
        foreach (var unit in Battlefield.GetBattleUnitMap().Values.Where(u => u.IsAlive()))
        {
            if (unit.m_camp == camp)
                Executor.AssistFuntion(context, unit);
            else
                foreach (var half in context.Effect._uidExtData.AsSpanOrEmpty())
                    Executor.HarmFunction(context with { Effect = half }, unit);
        }
    }

    /// <summary>
    /// Applies an effect unit to all living soldiers of the troops that the cast has aimed at, without checking their camp.
    /// </summary>
    private void AffectTroops(in SkillEffectContext context, Troops chosen)
    {
        var kind = ((Nocuity)context.Effect._nocuity, (Impacts)context.Effect._impacts);
        foreach (var unit in chosen.Values.SelectMany(troop => troop.UnitsMap.Values).Where(u => u.IsAlive()))
        {
            if (kind == (Nocuity.Opposite, Impacts.Harm))
                Executor.HarmFunction(context with { Point = unit.Position }, unit);
            else if (kind == (Nocuity.Friendly, Impacts.Assist))
                Executor.AssistFuntion(context with { Point = unit.Position }, unit);
        }
    }
}
