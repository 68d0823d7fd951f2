using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Decides which of the soldiers in an effect unit's scope get a message, and whether it harms or helps.</summary>
public partial class BattleSkillsLogic
{
    private int hitCount;
    private int enemyHitCount;
    private int friendHitCount;

    /// <summary>Number of soldiers hit by the last area effect of any caster.</summary>
    public int GetStatisticsAllCount() => hitCount;

    public int GetStatisticsEnemyCount() => enemyHitCount;

    public int GetStatisticsFriendCount() => friendHitCount;

    /// <summary>
    /// Applies an effect unit to a soldier. Returns whether this harms or helps the soldier, as decided by <see cref="HitTargetFilter"/>;
    /// null
    /// when it does neither.
    /// </summary>
    public BATTLEFIGHT_TYPE? Affect(in SkillEffectDelivery delivery, CUnit receiver)
    {
        var kind = HitTargetFilter.Decide(delivery.Effect, delivery.Caster.IsFriend(receiver), delivery.Caster.Sender.Kind);
        if (kind == BATTLEFIGHT_TYPE.Harm)
            HarmFunction(delivery, receiver);
        else if (kind == BATTLEFIGHT_TYPE.Assist)
            AssistFuntion(delivery, receiver);
        return kind;
    }

    /// <summary>Applies an effect unit to the living soldiers of a troop. Does nothing if the effect unit is for both sides.</summary>
    public void AffectTroop(in SkillEffectDelivery delivery, CTroop? troop)
    {
        if (troop is null || !HitTargetFilter.IsOneSided(delivery.Effect))
            return;
        foreach (var unit in troop.UnitsMap.Values)
            if (unit.IsAlive())
                Affect(delivery, unit);
    }

    /// <summary>Applies an effect unit to the living soldiers of all troops. Does nothing if the effect unit is for both sides.</summary>
    public void AffectField(in SkillEffectDelivery delivery)
    {
        foreach (var troop in Battlefield.TroopObjDic.Values)
            AffectTroop(delivery, troop);
    }

    /// <summary>
    /// Affects the main target first, then the living soldiers in <paramref name="found"/>, up to the effect unit's maximum number of
    /// targets.
    /// </summary>
    public void Part_Skill_Logic_IE(in SkillEffectDelivery delivery, CUnit? mouseTarget, Units found)
    {
        var (effect, sender) = (delivery.Effect, delivery.Caster.Unit);
        hitCount = enemyHitCount = friendHitCount = 0;
        int multiple = sender?.m_multipleTargetCount ?? 0;
        var limit = multiple >= 1 && sender!.IsDefaultAttack(effect._sid) ? multiple : effect.Acount.v;

        // Set before the first message: effects that depend on the number of targets must not see that of the last delivery.
        if (found.Count > 0)
            effect._targetCount = Math.Min(limit, found.Count);
        if (mouseTarget.IsAlive())
            Part_Skill_Logic(delivery, mouseTarget);
        if (found.Count == 0)
            return;
        foreach (var unit in found.Values)
        {
            if (hitCount >= limit)
                break;
            if (unit != mouseTarget && unit.IsAlive())
                Part_Skill_Logic(delivery, unit);
        }
        sender?.OnPartSkillCallBack(effect, hitCount, enemyHitCount, friendHitCount);
    }

    private void Part_Skill_Logic(in SkillEffectDelivery delivery, CUnit unit)
    {
        hitCount++;
        if (delivery.Effect._nocuity != (int)Nocuity.Opposite_Harm_Friendly_Assist_Half)
        {
            var kind = Affect(delivery, unit);
            enemyHitCount += kind == BATTLEFIGHT_TYPE.Harm ? 1 : 0;
            friendHitCount += kind == BATTLEFIGHT_TYPE.Assist ? 1 : 0;
            return;
        }
        enemyHitCount++;
        friendHitCount++;
        if (!HitTargetFilter.HarmsAndHelps(delivery.Effect))
            return;
        if (delivery.Caster.IsFriend(unit))
            AssistWithFriendlyHalf(delivery, unit);
        else
            HarmFunction(delivery with { Extra = null }, unit);
    }

    private void Single_Skill_Logic_IE(in SkillEffectDelivery delivery, CUnit target)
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
        else if (HitTargetFilter.HarmsAndHelps(delivery.Effect))
            HarmAndHelpAround(delivery, target);
        else
            Affect(delivery, target);
    }

    private void FullField_Skill_Logic_IE(in SkillEffectDelivery delivery, CUnit? target)
    {
        if (HitTargetFilter.HarmsAndHelps(delivery.Effect))
            HarmAndHelpAround(delivery, target);
        else
            AffectField(delivery);
    }

    /// <summary>
    /// Applies an effect unit that harms its target and helps friends of the sender in the area around it. The friends receive its
    /// follow-up units.
    /// </summary>
    private void HarmAndHelpAround(in SkillEffectDelivery delivery, CUnit? target)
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

    private void AssistWithFriendlyHalf(in SkillEffectDelivery delivery, CUnit friend)
    {
        foreach (var half in delivery.Effect._uidExtData.AsSpanOrEmpty())
            AssistFuntion(delivery with { Effect = half }, friend);
    }
}
