using System.Numerics;
using Engine;
using Troops = System.Collections.Generic.Dictionary<uint, GameHost.CTroop>;
using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Whom an effect unit of his reaches when it lands. Unlike a soldier he has no target, only a point.</summary>
public sealed partial class CHero
{
    private readonly Units dictObj = [];

    /// <summary>Lets an effect unit land at once, in the name of <paramref name="hero"/>. "iHit" means nothing.</summary>
    public void Logic_IE(CHero hero, Vector3 nTargetPosition, Quaternion r, bool iHit, BattleSkillInfo battleSkillInfo, int nIndex) =>
        Land(new EffectDelivery(hero, battleSkillInfo, nTargetPosition, nIndex), r, dictTroop);

    /// <summary>A flyer of his has touched a soldier.</summary>
    public bool UseSkill_Projectile_Callback(
        CHero hero, BattleSkillInfo battleSkillInfo, CUnit nTarget, Vector3 nTargetPosition, int nIndex)
    {
        Executor.Affect(new EffectDelivery(hero, battleSkillInfo, nTargetPosition, nIndex), nTarget);
        return true;
    }

    private void Land(in EffectDelivery delivery, Quaternion rotation, Troops chosen)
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
            case ScopeType.FullField when HitFilter.HarmsAndHelps(delivery.Effect):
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

    private Units Collect(in EffectDelivery delivery, Quaternion rotation)
    {
        var (effect, anchor) = (delivery.Effect, (CollectionAnchors)delivery.Effect._collectionAnchors);
        dictObj.Clear();
        Executor.GetDestinationObjects(delivery.Point, effect._rect, effect.GetRadius(), dictObj, rotation, CampIds.Both, anchor: anchor);
        return dictObj;
    }

    /// <summary>When the nearest is dead or of the wrong side, nobody is struck.</summary>
    private void AffectNearest(in EffectDelivery delivery, Units found)
    {
        var point = delivery.Point;
        var nearest = found.Values.Reverse().MinBy(unit => Vector3.Distance(unit.Position, point));
        if (nearest is null)
            Log.Info("----------------find not obj------------------------");
        else if (nearest.IsAlive())
            Executor.Affect(delivery, nearest);
    }

    /// <summary>The effect unit itself helps; its follow-up units harm.</summary>
    private void HelpFriendsAndHarmEnemies(in EffectDelivery delivery)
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

    /// <summary>The aim has chosen the side, so camps are not looked at.</summary>
    private void AffectTroops(in EffectDelivery delivery, Troops chosen)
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
