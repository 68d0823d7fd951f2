/*
 * Works out what one hit gains for one receiver: extra attack, attribute entries and periodic
 * entries. Gather empties the three results, passes the working results of the sender's passives
 * through Applies and Add, then appends the camp's bonus entries. The lists are reused, so read
 * them before the next Gather. Levitate and the camp bonuses also write to the skill data itself,
 * and those changes outlast the hit.
 */
#pragma warning disable CS0649, CS0169, CS9113, CS0414
using static GameHost.PassiveResultsType;

namespace GameHost;

/// <summary>What the sender's passives and his camp's bonuses add to one hit. It is gathered anew for every receiver.</summary>
internal sealed class HitAdditions
{
    /// <summary>A smaller bonus counts as none.</summary>
    private const float LeastBonus = 0.00001f;

    public int Attack { get; private set; }

    public List<SattributeData> Attributes { get; } = [];

    public List<SequelaeData> Periodic { get; } = [];

    public void Gather(in Delivery delivery, CUnit receiver)
    {
        Attack = 0;
        Attributes.Clear();
        Periodic.Clear();
        // Without a unit there are no passives to evaluate, but the camp's bonuses still apply, as
        // they need only the caster and the effect.
        if (delivery.Caster.Unit is { } sender)
            HarmFunctionTransform(sender, receiver, delivery.Effect);
        UpdatePrivilegeBuffTypeUid(delivery.Caster, delivery.Effect);
    }

    private void HarmFunctionTransform(CUnit sender, CUnit receiver, BattleSkillInfo effect)
    {
        foreach (var psid in effect._passivenessList.OrNone())
            foreach (var result in BattleSkillsLogic.WorkingResults(psid, sender))
                if (Applies(result, psid, sender, receiver, effect))
                    Add(result, receiver, effect);
    }

    private static bool Applies(PassiveResults result, int psid, CUnit sender, CUnit receiver, BattleSkillInfo effect) => throw new NotImplementedException();

    private void Add(PassiveResults result, CUnit receiver, BattleSkillInfo effect) => throw new NotImplementedException();

    /// <summary>The passive's attribute entries take the place of the effect unit's own, for good.</summary>
    private static void Levitate(PassiveResults result, BattleSkillInfo added, BattleSkillInfo effect)
    {
        // Compares references: if both units held the same list, Clear would empty the source
        // before it was copied.
        if (added._sattributeData is { Count: > 0 } entries && entries != effect._sattributeData)
        {
            (effect._sattributeData ??= []).Clear();
            effect._sattributeData.AddRange(entries);
        }
        // The list holds the passive's own entry objects after the copy, so these strings are
        // written to them too.
        foreach (var entry in effect._sattributeData.OrNone())
            (entry._valueStr_0, entry._valueStr_1) = (result._effectMode_Opp, result._effectPath_Opp);
    }

    /// <summary>Some follow-up units stand for a bonus of the camp, and take their strength from it.</summary>
    private void UpdatePrivilegeBuffTypeUid(in Caster caster, BattleSkillInfo effect)
    {
        foreach (var followUp in effect._uidExtData.OrNone())
        {
            var kind = GetPrivilegeBuffType(caster, (UidExtType)followUp._uidExtType);
            if (kind == BattlePrivilegeBuffType.ENone)
                continue;
            var bonus = BattlePrivilegeBuffManager.Instance.GetPrivailegeBuffValue(kind, caster.Camp);
            // Tests the size, so a negative bonus still counts.
            if (Math.Abs(bonus) <= LeastBonus)
                continue;
            foreach (var entry in followUp._sattributeData.OrNone())
            {
                // Assigned, not added, so gathering again for the next receiver does not
                // accumulate. The cast drops the fraction: 0.125 gives 12.
                entry._percent = (int)(bonus * 100f);
                Attributes.Add(entry);
            }
        }
    }

    private static BattlePrivilegeBuffType GetPrivilegeBuffType(in Caster caster, UidExtType type) => throw new NotImplementedException();
}
