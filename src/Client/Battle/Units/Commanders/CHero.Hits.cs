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
        Land(new SkillEffectDelivery(hero, battleSkillInfo, nTargetPosition, nIndex), r, dictTroop);

    /// <summary>Called when a projectile of the commander has touched a soldier.</summary>
    public bool UseSkill_Projectile_Callback(
        CHero hero, BattleSkillInfo battleSkillInfo, CUnit nTarget, Vector3 nTargetPosition, int nIndex)
    {
        Executor.Affect(new SkillEffectDelivery(hero, battleSkillInfo, nTargetPosition, nIndex), nTarget);
        return true;
    }

    private void Land(in SkillEffectDelivery delivery, Quaternion rotation, Troops chosen)
    {
        var summons = delivery.Effect._impacts == (int)Impacts.Summon;
        switch ((ScopeType)delivery.Effect.Scope)
        {
            case ScopeType.Single or ScopeType.MultipleSingle when summons:
                Executor.SummonFunction_Hero(this, null, delivery.Effect, delivery.Point, nameof(CHero));
                break;
            case ScopeType.Single or ScopeType.MultipleSingle:
                AffectNearest(delivery, Collect(delivery, rotation));
                break;
            case ScopeType.Part or ScopeType.MultiplePart when summons:
                foreach (var unit in Collect(delivery, rotation).Values.Take(delivery.Effect.Acount).ToArray())
                    Executor.SummonFunction_Hero(this, unit, delivery.Effect, unit.Position, nameof(CHero));
                break;
            case ScopeType.Part or ScopeType.MultiplePart:
                foreach (var unit in Collect(delivery, rotation).Values.Where(u => u.IsAlive()).Take(delivery.Effect.Acount))
                    Executor.Affect(delivery, unit);
                break;
            case ScopeType.FullField when HitTargetFilter.HarmsAndHelps(delivery.Effect):
                HelpFriendsAndHarmEnemies(delivery);
                break;
            case ScopeType.FullField:
                Executor.AffectField(delivery);
                break;
            case ScopeType.Team when LinkSkillsDic.ContainsKey(delivery.Effect._sid) || _skillsMap.ContainsKey(delivery.Effect._sid):
                AffectTroops(delivery, chosen);
                break;
        }
    }

    private Units Collect(in SkillEffectDelivery delivery, Quaternion rotation)
    {
        var (effect, anchor) = (delivery.Effect, (CollectionAnchors)delivery.Effect._collectionAnchors);
        dictObj.Clear();
        Executor.GetDestinationObjects(delivery.Point, effect._rect, effect.GetRadius(), dictObj, rotation, CampIds.Both, anchor: anchor);
        return dictObj;
    }

    /// <summary>
    /// Applies an effect unit only to the soldier nearest to its point. No other soldier is hit if the nearest is dead or on the wrong
    /// side.
    /// </summary>
    private void AffectNearest(in SkillEffectDelivery delivery, Units found)
    {
        var point = delivery.Point;
        var nearest = found.Values.Reverse().MinBy(unit => Vector3.Distance(unit.Position, point));
        if (nearest is null)
            Log.Info("----------------find not obj------------------------");
        else if (nearest.IsAlive())
            Executor.Affect(delivery, nearest);
    }

    /// <summary>
    /// Applies an effect unit to all living soldiers: friends are helped by the effect unit itself, and enemies harmed by its follow-up
    /// units.
    /// </summary>
    private void HelpFriendsAndHarmEnemies(in SkillEffectDelivery delivery)
    {
        foreach (var unit in Battlefield.GetBattleUnitMap().Values.Where(u => u.IsAlive()))
        {
            if (unit.m_camp == camp)
                Executor.AssistFuntion(delivery, unit);
            else
                foreach (var half in delivery.Effect._uidExtData.AsSpanOrEmpty())
                    Executor.HarmFunction(delivery with { Effect = half }, unit);
        }
    }

    /// <summary>Applies an effect unit to the troops that the commander has aimed at. Their camp is not tested again.</summary>
    private void AffectTroops(in SkillEffectDelivery delivery, Troops chosen)
    {
        var kind = ((Nocuity)delivery.Effect._nocuity, (Impacts)delivery.Effect._impacts);
        foreach (var unit in chosen.Values.SelectMany(troop => troop.UnitsMap.Values).Where(u => u.IsAlive()))
        {
            if (kind == (Nocuity.Opposite, Impacts.Harm))
                Executor.HarmFunction(delivery with { Point = unit.Position }, unit);
            else if (kind == (Nocuity.Friendly, Impacts.Assist))
                Executor.AssistFuntion(delivery with { Point = unit.Position }, unit);
        }
    }
}
