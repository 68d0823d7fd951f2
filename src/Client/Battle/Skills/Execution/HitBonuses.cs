/*
 * Decides which passive results of the sender, and which privileges of its camp, strengthen a hit
 * on one receiver. Collect empties the three results, lets Applies test each active passive result
 * and Add store those that pass, then appends the entries of privilege follow-ups. Collecting has
 * side effects: Add resets harm counters on the receiver, Levitate rewrites the effect unit's
 * attribute list, and privilege entries get a new percentage. The results stay valid until the
 * next Collect, which reuses the same lists.
 */
using static GameHost.PassiveResultsType;

namespace GameHost;

/// <summary>Bonuses to one hit from the sender's passives and its camp. They are collected again for each receiver.</summary>
internal sealed class HitBonuses
{
    /// <summary>Bonuses from account privileges up to this fraction are treated as 0 when a hit is calculated.</summary>
    private const float MinPrivilegeBonus = 0.00001f;

    /// <summary>
    /// Sum of the attack values of the passives that apply by hit points or by main target; other
    /// passive types leave it unchanged.
    /// </summary>
    public int Attack { get; private set; }

    /// <summary>
    /// Holds the entry objects of the skill data, not copies, so a change to one of them also
    /// changes the skill data.
    /// </summary>
    public List<SattributeData> Attributes { get; } = [];

    public List<SequelaeData> Periodic { get; } = [];

    public void Collect(in SkillEffectContext context, CUnit receiver)
    {
        Attack = 0;
        Attributes.Clear();
        Periodic.Clear();
        // A caster without a unit skips the passives, whose tests need a sender. Privileges are
        // still looked up, by the caster's kind and camp.
        if (context.Caster.Unit is { } sender)
            HarmFunctionTransform(sender, receiver, context.Effect);
        UpdatePrivilegeBuffTypeUid(context.Caster, context.Effect);
    }

    private void HarmFunctionTransform(CUnit sender, CUnit receiver, BattleSkillInfo effect)
    {
        // Each result is added before the next is tested, so a counter that Add resets is already
        // 0 for later results. Levitate changes the effect's attribute list meanwhile, but not the
        // passive list iterated here.
        foreach (var psid in effect._passivenessList.AsSpanOrEmpty())
            foreach (var result in BattleSkillsLogic.ActiveResults(psid, sender))
                if (Applies(result, psid, sender, receiver, effect))
                    Add(result, receiver, effect);
    }

    private static bool Applies(PassiveResults result, int psid, CUnit sender, CUnit receiver, BattleSkillInfo effect)
    {
        var target = receiver.Attributes;
        // An id of 0 means that no marker is named. Result_ADD_Attributes then skips this test,
        // whereas Result_ADD_Sequelaes_By_No_Identifiers then fails.
        var unwanted = result._needNoIdentifiers;
        // A type without an arm here adds nothing, so a new type needs an arm as well as a
        // suitable case in Add.
        return (PassiveResultsType)result._prType switch
        {
            Result_DISCOUNT_MOVE_SPEED_LEVITATE => true,
            Result_ADD_Attributes => (result._targetCamp == CampIds.Both || result._targetCamp == receiver.m_camp)
                && (unwanted == 0 || !receiver.IsHaveSequelae(unwanted))
                && receiver.IsHaveSequelaeType(result, psid),
            Result_ADD_HARM_By_Hp_Attribute => receiver.UpdateLife_Compare_Pas(result, psid)
                && receiver.IsHaveAttributeType(result, psid)
                && receiver.IsHaveSequelaeType(result, psid),
            Result_ADD_HARM_By_Hp => receiver.UpdateLife_Compare_Pas(result, psid),
            Result_ADD_Sequelaes_By_Harm_Coun => target.TigersHarmIsMaxLayer(),
            Result_ADD_Attribute_By_Main_Target => receiver.uID == effect._mainTargetUnitId,
            Result_ADD_Attribute_By_Harm_Count =>
                result._needAttributesid == (int)SAttribute.DwarfHarmCountStatus && target.DwarfHarmIsMaxLayer(),
            Result_ADD_Attribute_By_Compare_Def => receiver.UpdateDef_Compare_Pas(sender, result, psid),
            Result_ADD_Attribute_By_Compare_ATK => receiver.UpdateATK_Compare_Pas(sender, result, psid),
            Result_ADD_Attribute_By_Compare_MaxHp => receiver.UpdateMaxHp_Compare_Pas(sender, result, psid),
            Result_ADD_Sequelaes_By_No_Identifiers => unwanted != 0 && receiver.GetBufferManager().GetAttribute_Additive_Num(unwanted) <= 0,
            _ => false,
        };
    }

    private void Add(PassiveResults result, CUnit receiver, BattleSkillInfo effect)
    {
        // The counters are reset before the check for a missing unit, so a result that passed uses
        // up the receiver's count even if it has nothing to add.
        var type = (PassiveResultsType)result._prType;
        if (type == Result_ADD_Sequelaes_By_Harm_Coun)
            receiver.Attributes.setTigersHarmCoun(0);
        else if (type == Result_ADD_Attribute_By_Harm_Count)
            receiver.Attributes.setDwarfHarmCoun(0);
        if (result._uidExtData is not { } added)
            return;
        switch (type)
        {
            case Result_DISCOUNT_MOVE_SPEED_LEVITATE:
                Levitate(result, added, effect);
                break;
            // Takes attack and attribute entries; periodic entries of the added unit are ignored.
            case Result_ADD_HARM_By_Hp_Attribute or Result_ADD_HARM_By_Hp or Result_ADD_Attribute_By_Main_Target:
                Attack += added.Atk.v;
                Attributes.AddRange(added._sattributeData.AsSpanOrEmpty());
                break;
            case Result_ADD_Sequelaes_By_Harm_Coun:
                Periodic.AddRange(added._sequelaeData.AsSpanOrEmpty());
                break;
            // Reached by the plain attribute type, the dwarf count, the three comparisons with the
            // sender and the missing marker. The added unit's attack is not used for them.
            default:
                Attributes.AddRange(added._sattributeData.AsSpanOrEmpty());
                Periodic.AddRange(added._sequelaeData.AsSpanOrEmpty());
                break;
        }
    }

    /// <summary>
    /// Permanently replaces the attribute entries of the sender's effect unit by those of a passive skill, which slow its targets until
    /// they levitate.
    /// </summary>
    private static void Levitate(PassiveResults result, BattleSkillInfo added, BattleSkillInfo effect)
    {
        // An empty passive list leaves the effect's entries in place. The reference comparison
        // matters because clearing a list shared by both units would lose the entries before the
        // copy. Running this again for the next receiver yields the same list.
        if (added._sattributeData is { Count: > 0 } entries && entries != effect._sattributeData)
        {
            (effect._sattributeData ??= []).Clear();
            effect._sattributeData.AddRange(entries);
        }
        // Also runs when nothing was replaced, so the effect's own entries then get the strings.
        // After a replacement, the entries are the passive's objects, which change as well.
        foreach (var entry in effect._sattributeData.AsSpanOrEmpty())
            (entry._valueStr_0, entry._valueStr_1) = (result._effectMode_Opp, result._effectPath_Opp);
    }

    /// <summary>
    /// Adds the attribute entries of the follow-up effect units that represent an account privilege of the camp, with the privilege's bonus
    /// as their percentage.
    /// </summary>
    private void UpdatePrivilegeBuffTypeUid(in SkillCasterRef casterRef, BattleSkillInfo effect)
    {
        foreach (var followUp in effect._uidExtData.AsSpanOrEmpty())
        {
            var kind = GetPrivilegeBuffType(casterRef, (UidExtType)followUp._uidExtType);
            if (kind == BattlePrivilegeBuffType.ENone)
                continue;
            var bonus = BattlePrivilegeBuffManager.Instance.GetPrivailegeBuffValue(kind, casterRef.Camp);
            // Compares the absolute value, so negative bonuses pass and lead to a negative
            // percentage.
            if (Math.Abs(bonus) <= MinPrivilegeBonus)
                continue;
            foreach (var entry in followUp._sattributeData.AsSpanOrEmpty())
            {
                // Turns a fraction into whole percent, cutting towards zero: 0.125 becomes 12, and
                // -0.125 becomes -12. Assigning keeps repeated collections from adding up, but a
                // later one for another camp overwrites the value in the same object.
                entry._percent = (int)(bonus * 100f);
                Attributes.Add(entry);
            }
        }
    }

    /// <summary>
    /// The sender's kind must fit the follow-up type: a hero gets nothing from a sudden strike
    /// unit, for example. The race is read only after soldier and type have matched, so such a
    /// sender needs a unit. ENone makes the caller skip the follow-up.
    /// </summary>
    private static BattlePrivilegeBuffType GetPrivilegeBuffType(in SkillCasterRef casterRef, UidExtType type) =>
        (casterRef.Sender.Kind, type) switch
        {
            (HitSenderKind.Soldier, UidExtType.UidExtType_SuddenStrikeExt) => BattlePrivilegeBuffType.ESuddenStrikeExt,
            (HitSenderKind.Soldier, UidExtType.UidExtType_HellCorpsBuff)
                when (Army_Race)casterRef.Unit!.m_Race == Army_Race.Army_Hell => BattlePrivilegeBuffType.EHellCorpsBuff,
            (HitSenderKind.Hero, UidExtType.UidExtType_GodBuff) => BattlePrivilegeBuffType.EGodSkillHarmAdd,
            _ => BattlePrivilegeBuffType.ENone,
        };
}
