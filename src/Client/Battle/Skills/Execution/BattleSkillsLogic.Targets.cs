using Units = System.Collections.Generic.Dictionary<uint, GameHost.CUnit>;

namespace GameHost;

/// <summary>Decides which of the soldiers in an effect unit's scope get a message, and whether it harms or helps.</summary>
public partial class BattleSkillsLogic
{
    private int hitCount;
    private int enemyHitCount;
    private int friendHitCount;

    /// <summary>Number of soldiers hit by the last area effect, whichever soldier or commander cast it.</summary>
    public int GetStatisticsAllCount() => hitCount;

    public int GetStatisticsEnemyCount() => enemyHitCount;

    public int GetStatisticsFriendCount() => friendHitCount;

    /// <summary>
    /// Applies an effect unit to a soldier, if <see cref="HarmOrHelpRules"/> allows it.
    /// Returns whether it harms or helps the soldier; null if the rules do not allow it.
    /// </summary>
    public BATTLEFIGHT_TYPE? Affect(in SkillEffectContext context, CUnit receiver)
    {
        var kind = HarmOrHelpRules.Decide(context.Effect, context.Caster.IsFriend(receiver), context.Caster.Sender.Kind);
        if (kind == BATTLEFIGHT_TYPE.Harm)
            HarmFunction(context, receiver);
        else if (kind == BATTLEFIGHT_TYPE.Assist)
            AssistFuntion(context, receiver);
        return kind;
    }

    /// <summary>
    /// Applies an effect unit that affects only enemies or only friends to the living
    /// soldiers of a troop, if they are on that side. Ignores all other effect units.
    /// </summary>
    public void AffectTroop(in SkillEffectContext context, CTroop? troop)
    {
        if (troop is null || !HarmOrHelpRules.IsOneSided(context.Effect))
            return;
        foreach (var unit in troop.UnitsMap.Values)
            if (unit.IsAlive())
                Affect(context, unit);
    }

    /// <summary>
    /// Applies an effect unit that affects only enemies or only friends to all living
    /// soldiers of that side on the battlefield. Ignores all other effect units.
    /// </summary>
    public void AffectField(in SkillEffectContext context)
    {
        foreach (var troop in Battlefield.TroopObjDic.Values)
            AffectTroop(context, troop);
    }

    /// <summary>
    /// Applies an effect unit to the main target and then to the living soldiers in <paramref name="found"/>, until its maximum number of
    /// targets is reached.
    /// </summary>
    public void Part_Skill_Logic_IE(in SkillEffectContext context, CUnit? mouseTarget, Units found)
    {
        var (effect, sender) = (context.Effect, context.Caster.Unit);
        hitCount = enemyHitCount = friendHitCount = 0;
        int multiple = sender?.m_multipleTargetCount ?? 0;
        var limit = multiple >= 1 && sender!.IsDefaultAttack(effect._sid) ? multiple : effect.Acount.v;

        // Set before the first message: effects that depend on the number of targets must not see that of the last delivery.
        if (found.Count > 0)
            effect._targetCount = Math.Min(limit, found.Count);
        if (mouseTarget.IsAlive())
            Part_Skill_Logic(context, mouseTarget);
        if (found.Count == 0)
            return;
        foreach (var unit in found.Values)
        {
            if (hitCount >= limit)
                break;
            if (unit != mouseTarget && unit.IsAlive())
                Part_Skill_Logic(context, unit);
        }
        sender?.OnPartSkillCallBack(effect, hitCount, enemyHitCount, friendHitCount);
    }

    private void Part_Skill_Logic(in SkillEffectContext context, CUnit unit)
    {
        hitCount++;
        if (context.Effect._nocuity != (int)Nocuity.Opposite_Harm_Friendly_Assist_Half)
        {
            var kind = Affect(context, unit);
            enemyHitCount += kind == BATTLEFIGHT_TYPE.Harm ? 1 : 0;
            friendHitCount += kind == BATTLEFIGHT_TYPE.Assist ? 1 : 0;
            return;
        }
        enemyHitCount++;
        friendHitCount++;
        if (!HarmOrHelpRules.HarmsAndHelps(context.Effect))
            return;
        if (context.Caster.IsFriend(unit))
            AssistWithFriendlyHalf(context, unit);
        else
            HarmFunction(context with { Extra = null }, unit);
    }

    private void Single_Skill_Logic_IE(in SkillEffectContext context, CUnit target)
    {
        var sender = context.Caster.Unit!;
        var nocuity = (Nocuity)context.Effect._nocuity;
        var assists = context.Effect._impacts == (int)Impacts.Assist;
        if (target == sender)
        {
            if (assists && sender.IsAlive())
                AssistFuntion(context, sender);
        }
        else if (nocuity == Nocuity.Self && assists)
            AssistFuntion(context, sender);
        else if (nocuity == Nocuity.Team && assists && context.Caster.IsFriend(target))
            AssistFuntion(context, target);
        else if (HarmOrHelpRules.HarmsAndHelps(context.Effect))
            HarmAndHelpAround(context, target);
        else
            Affect(context, target);
    }

    private void FullField_Skill_Logic_IE(in SkillEffectContext context, CUnit? target)
    {
        if (HarmOrHelpRules.HarmsAndHelps(context.Effect))
            HarmAndHelpAround(context, target);
        else
            AffectField(context);
    }

    /// <summary>
    /// Applies an effect unit that both harms and helps: it harms the target, and the sender's friends in the area receive its follow-up
    /// effect units.
    /// </summary>
    private void HarmAndHelpAround(in SkillEffectContext context, CUnit? target)
    {
        var effect = context.Effect;
        if (target is not null)
            HarmFunction(context with { Extra = null }, target);
        if (effect.Acount < 1)
            return;
        var around = AcquireMap();
        GetDestinationObjects(context.Point, effect._rect, effect.GetRadius(), around, context.Caster.Unit!.Owner, context.Caster.Camp);
        foreach (var friend in around.Values)
            AssistWithFriendlyHalf(context, friend);
        ReleaseMap(around);
    }

    private void AssistWithFriendlyHalf(in SkillEffectContext context, CUnit friend)
    {
        foreach (var half in context.Effect._uidExtData.AsSpanOrEmpty())
            AssistFuntion(context with { Effect = half }, friend);
    }
}
