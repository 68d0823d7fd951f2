using System.Globalization;
using Engine;

namespace GameHost;

/// <summary>Effects that interrupt, strengthen or speed up the carrier's skills, or that trigger skills of the sender.</summary>
internal static class SkillChangingEffectRules
{
    public static readonly AttributeEffectRule[] Rules =
    [
        new(SAttribute.BreakIn, c => Interrupt(c.Unit)),
        new(SAttribute.AssignedDamagePercent, StrengthenCommonAttack),
        new(SAttribute.SkillDamageOffset_Attribute, SetSkillVulnerability, SkipsUndoWhenReplaced: true, IsExclusive: true),
        new(SAttribute.ATKAttributeModify, ExtendEffects, SkipsUndoWhenReplaced: true),
        new(SAttribute.UidExtType_Before_sAttribute, SetPrecedingSkill, SkipsUndoWhenReplaced: true, IsExclusive: true),
        new(SAttribute.SkilCdCut, CutCooldown),
        new(SAttribute.SkillMaxCdCut, CutFullCooldown),
        new(SAttribute.Other_Weapon_SkilCdCut, ListWeaponSkills),

        new(SAttribute.UpdateSenderStatus, c => NotifySender(c, static (sender, receiver) => sender.UpdateSenderStatus(receiver))),
        new(SAttribute.UpdateSenderUseUid, c => NotifySender(c, static (sender, receiver) => sender.UpdateSenderSenderUseUid(receiver))),
        new(SAttribute.AttributeCallback, CallSenderBack),
        new(SAttribute.SenderUseSkill, ApplyFollowUps),
    ];

    /// <summary>
    /// Interrupts the unit's current skill, if that skill can be interrupted, and stops its
    /// sounds and visual effects. If the unit is not using a skill, interrupts its common attack.
    /// </summary>
    public static void Interrupt(CUnit unit)
    {
        var (status, book) = (unit.GetStatusManager(), unit.GetInitiativenessManager());
        var sid = book.GetSkillIDCur();
        if (sid <= 0)
        {
            if (status.isInAction())
                unit.BreakInCommonAttack("BreakIn", true);
            return;
        }
        var isCasting = book.GetSkillAction(sid) >= 2 || status.isInSkilling();
        if (!book.iCommonSkill_Additioning(sid) && !(isCasting && book.GetSkillsMap().GetValueOrDefault(sid) is { _breakIn: > 0 }))
            return;
        unit.BreakInSkill("BreakInSkill-2", true);
        unit.GetUnitSoundManager()?.OnAnimatorSoundStop3D(sid);
        if (unit.GetEffectManager() is not { } effectManager)
            return;
        effectManager.StopAllEffectByType(EffectType.EBodyEffect);
        effectManager.StopAllActionEventEffect();
        effectManager.StopAllEarlyWarningEffect();
    }

    /// <summary>Notifies the sender if it is alive. Its response is a follow-up, since its effects could notify it again.</summary>
    private static void NotifySender(AttributeEffectEvent c, Action<CUnit, CUnit> notify)
    {
        if (c.Sender is not { } sender || sender.UnitIsDead() || FollowUpChain.Extend(c.Effect, sender) is not { } chain)
            return;
        using var cause = new RoutineContext(chain);
        notify(sender, c.Unit);
    }

    private static bool HasSkill(CUnit unit, int sid) => unit.GetInitiativenessManager().GetSkillsMap().ContainsKey(sid);

    private static void StrengthenCommonAttack(AttributeEffectEvent c)
    {
        var book = c.Unit.GetInitiativenessManager();
        book.UpdateCommonAssignedDamagePercent(c.Entry._valueIntExt_0, (int)c.Percent);
        book.UpdateCommonAdditionAssignedDamagePercent((int)c.Percent);
    }

    /// <summary>
    /// Changes the damage that the unit takes from one skill, whose id is in the attribute entry: physical damage by the effect's first
    /// percentage, magic damage by its second.
    /// </summary>
    private static void SetSkillVulnerability(AttributeEffectEvent c)
    {
        var (physical, magic) = c.IsOn ? (c.Percent / 100f, c.Percent2 / 100f) : default;
        c.Attributes.SetSkillDamageOffsetDic(c.Entry._conditionSid, physical, magic);
    }

    private static void ExtendEffects(AttributeEffectEvent c) =>
        c.Attributes.UpdateATKAttributeModifyTimeDic(c.Entry._conditionAttributeid, (int)c.Percent);

    /// <summary>
    /// Links another skill, whose id is in the attribute entry, to the effect's own skill: while the effect lasts, each cast of that skill
    /// also applies the follow-up effect units of the effect's skill.
    /// </summary>
    private static void SetPrecedingSkill(AttributeEffectEvent c) =>
        c.Attributes.SetUidExtTypeBeforesAttribute(c.IsOn ? c.Effect._sid : 0, c.Entry._conditionSid);

    private static void CutCooldown(AttributeEffectEvent c)
    {
        var sid = c.Entry._conditionSid;
        if (HasSkill(c.Unit, sid) && c.Unit.Get_Unit_CD_Time(sid) > 0)
            c.Unit.GetInitiativenessManager().ReplenishEnergy(sid, c.Effect._percent / 100f, c.Effect._offset);
    }

    private static void CutFullCooldown(AttributeEffectEvent c)
    {
        var (sid, book) = (c.Entry._conditionSid, c.Unit.GetInitiativenessManager());
        if (!HasSkill(c.Unit, sid))
            return;
        book.Update_Unit_CD_Time(sid, c.Effect._percent / 100f, c.Effect._offset);
        if (book.Get_Unit_CD_Time(sid) < book.Get_Unit_CD_Time_Cur(sid))
            book.Update_Unit_CD_Time_Cur(sid, 0f, 0);
    }

    /// <summary>Logs the ids of the unit's weapon skills. It does not change their cooldowns, although the logged texts say so.</summary>
    private static void ListWeaponSkills(AttributeEffectEvent c)
    {
        Log.Info("减少其他神器CD");
        Log.Info("恢复其他神器技能");
        foreach (var (sid, _) in c.Unit.GetInitiativenessManager().GetSkillsMap())
        {
            if (SkillSourceKindLookup.Of(sid) == SkillSourceKind.Artifact)
                Log.Info($"------------------其他的神器的节能:{sid}");
        }
    }

    private static void CallSenderBack(AttributeEffectEvent c)
    {
        if (c.Sender is { } sender && HasSkill(sender, c.Entry._conditionSid))
            sender.UpdateAttributeCallback(sender, c.Entry._conditionSid);
    }

    /// <summary>
    /// Makes the sender immediately apply some follow-up effect units of the effect's skill to the unit: those whose id is in the attribute
    /// entry's <c>_params</c>.
    /// </summary>
    private static void ApplyFollowUps(AttributeEffectEvent c)
    {
        if (!int.TryParse(c.Entry._params, CultureInfo.InvariantCulture, out var uid) || c.Sender is not { } sender)
            return;
        foreach (var unit in sender.GetInitiativenessManager().GetBattleSkillInfos(c.Effect._sid).AsSpanOrEmpty())
        {
            if (FollowUpOf(unit, uid) is not { } followUp || FollowUpChain.Extend(followUp, sender) is not { } chain)
                continue;
            using var cause = new RoutineContext(chain);
            c.Unit.BFLogic?.m_skillLogic?.Skill_Logic_IE(c.Unit, c.Unit.Position, followUp, sender);
        }
    }

    private static BattleSkillInfo? FollowUpOf(BattleSkillInfo effectUnit, int uid)
    {
        foreach (var followUp in effectUnit._uidExtData.AsSpanOrEmpty())
        {
            if (followUp._uid == uid)
                return followUp;
        }
        return null;
    }
}
