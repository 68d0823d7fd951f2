using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Which of those whom an effect unit reaches get a message, and of what kind.</summary>
public partial class BattleSkillsLogic
{
    private int statisticsAllCount;
    private int statisticsEnemyCount;
    private int statisticsFriendCount;

    /// <summary>How many the last area reached, whoever has cast it.</summary>
    public int GetStatisticsAllCount() => statisticsAllCount;

    public int GetStatisticsEnemyCount() => statisticsEnemyCount;

    public int GetStatisticsFriendCount() => statisticsFriendCount;

    /// <summary>Harms or helps one soldier as <see cref="HitFilter"/> says, and tells which it was.</summary>
    public BATTLEFIGHT_TYPE? Affect(in EffectDelivery delivery, CUnit receiver)
    {
        var kind = HitFilter.Decide(delivery.Effect, delivery.Caster.IsFriend(receiver), delivery.Caster.Sender.Kind);
        if (kind == BATTLEFIGHT_TYPE.Harm)
            HarmFunction(delivery, receiver);
        else if (kind == BATTLEFIGHT_TYPE.Assist)
            AssistFuntion(delivery, receiver);
        return kind;
    }

    /// <summary>Strikes the living of a troop, if the effect unit is for their side and no other.</summary>
    public void AffectTroop(in EffectDelivery delivery, CTroop? troop)
    {
        if (troop is null || !HitFilter.IsOneSided(delivery.Effect))
            return;
        foreach (var unit in troop.UnitsMap.Values)
            if (unit.IsAlive())
                Affect(delivery, unit);
    }

    /// <summary>As <see cref="AffectTroop"/>, for all troops.</summary>
    public void AffectField(in EffectDelivery delivery)
    {
        foreach (var troop in Battlefield.TroopObjDic.Values)
            AffectTroop(delivery, troop);
    }

    /// <summary>Strikes the main target first, then the living in <paramref name="found"/> as far as the limit allows.</summary>
    public void Part_Skill_Logic_IE(in EffectDelivery delivery, CUnit? mouseTarget, Units found)
    {
        var (effect, sender) = (delivery.Effect, delivery.Caster.Unit);
        statisticsAllCount = statisticsEnemyCount = statisticsFriendCount = 0;
        int multiple = sender?.m_multipleTargetCount ?? 0;
        var limit = multiple >= 1 && sender!.IsDefaultAttack(effect._sid) ? multiple : effect.Acount.v;

        // Before the first message: effects that ask for the number of targets must not see that of the last delivery.
        if (found.Count > 0)
            effect._targetCount = Math.Min(limit, found.Count);
        if (mouseTarget.IsAlive())
            Part_Skill_Logic(delivery, mouseTarget);
        if (found.Count == 0)
            return;
        foreach (var unit in found.Values)
        {
            if (statisticsAllCount >= limit)
                break;
            if (unit != mouseTarget && unit.IsAlive())
                Part_Skill_Logic(delivery, unit);
        }
        sender?.OnPartSkillCallBack(effect, statisticsAllCount, statisticsEnemyCount, statisticsFriendCount);
    }

    private void Part_Skill_Logic(in EffectDelivery delivery, CUnit unit)
    {
        statisticsAllCount++;
        if (delivery.Effect._nocuity != (int)Nocuity.Opposite_Harm_Friendly_Assist_Half)
        {
            var kind = Affect(delivery, unit);
            statisticsEnemyCount += kind == BATTLEFIGHT_TYPE.Harm ? 1 : 0;
            statisticsFriendCount += kind == BATTLEFIGHT_TYPE.Assist ? 1 : 0;
            return;
        }
        statisticsEnemyCount++;
        statisticsFriendCount++;
        if (!HitFilter.HarmsAndHelps(delivery.Effect))
            return;
        if (delivery.Caster.IsFriend(unit))
            AssistWithFriendlyHalf(delivery, unit);
        else
            HarmFunction(delivery with { Extra = null }, unit);
    }

    private void Single_Skill_Logic_IE(in EffectDelivery delivery, CUnit target)
    {
        var sender = delivery.Caster.Unit!;
        var nocuity = (Nocuity)delivery.Effect._nocuity;
        var assists = delivery.Effect._impacts == (int)Impacts.Assist;
        if (target == sender)
        {
            if (assists && sender.IsAlive())
                AssistFuntion(delivery, sender);
        }
        else if (nocuity == Nocuity.Self && assists)
            AssistFuntion(delivery, sender);
        else if (nocuity == Nocuity.Team && assists && delivery.Caster.IsFriend(target))
            AssistFuntion(delivery, target);
        else if (HitFilter.HarmsAndHelps(delivery.Effect))
            HarmAndHelpAround(delivery, target);
        else
            Affect(delivery, target);
    }

    private void FullField_Skill_Logic_IE(in EffectDelivery delivery, CUnit? target)
    {
        if (HitFilter.HarmsAndHelps(delivery.Effect))
            HarmAndHelpAround(delivery, target);
        else
            AffectField(delivery);
    }

    /// <summary>The target is harmed; the sender's friends around him get the other half.</summary>
    private void HarmAndHelpAround(in EffectDelivery delivery, CUnit? target)
    {
        var effect = delivery.Effect;
        if (target is not null)
            HarmFunction(delivery with { Extra = null }, target);
        if (effect.Acount < 1)
            return;
        var around = AcquireMap();
        GetDestinationObjects(delivery.Point, effect._rect, effect.GetRadius(), around, delivery.Caster.Unit!.Owner, delivery.Caster.Camp);
        foreach (var friend in around.Values)
            AssistWithFriendlyHalf(delivery, friend);
        ReleaseMap(around);
    }

    private void AssistWithFriendlyHalf(in EffectDelivery delivery, CUnit friend)
    {
        foreach (var half in delivery.Effect._uidExtData.AsSpanOrEmpty())
            AssistFuntion(delivery with { Effect = half }, friend);
    }
}
