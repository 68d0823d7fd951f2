using Engine;

namespace GameHost;

/// <summary>Determines in each step which results of the soldiers' passive skills are active.</summary>
public partial class BattleSkillsLogic
{
    private const ulong KeysPerUnit = 1_000_000_000_000;
    private const int KeysPerPassive = 10_000;
    private const int KeysPerResult = 10;

    /// <summary>
    /// Updates which passive skills of the soldiers in all troops are active. With <paramref name="nClean"/>, switches all of them off, at
    /// the end of a fight.
    /// </summary>
    public void UpdateExt(Dictionary<uint, CTroop>? troops, bool nClean)
    {
        if (troops is null)
            return;
        // Iterates over a copy, because switching on a result may summon a troop.
        foreach (var troop in CollectionSnapshot.Create(troops.Values))
        {
            if (troop.WipeOut)
                continue;
            foreach (var unit in troop.UnitsMap.Values)
                UpdatePassives(unit, nClean);
        }
    }

    /// <summary>Whether the soldier is alive and has this passive skill, and the skill's conditions hold.</summary>
    public static bool JudgeCondition(int psid, CUnit unit) =>
        unit.GetPassivenessManager().PassivityContainsKey(psid) is { } passive && ConditionsHold(passive) && !unit.UnitIsDead();

    /// <summary>
    /// Returns a key that identifies one result of one soldier's passive skill. With skill ids of eight digits the calculation overflows,
    /// but the same arguments always give the same key.
    /// </summary>
    public static ulong ResultKey(uint uid, int psid, int rid, int index) =>
        unchecked(uid * KeysPerUnit + (ulong)(psid * KeysPerPassive + rid * KeysPerResult + index));

    /// <summary>
    /// Whether a passive skill has conditions and all of them hold. The only supported type of condition, 0, always holds.
    /// </summary>
    private static bool ConditionsHold(BattleSequenceSkillInfo_Pas passive)
    {
        var conditions = passive._passiveConditionsList.AsSpanOrEmpty();
        foreach (var condition in conditions)
            if (condition._pcType != 0)
                return false;
        return !conditions.IsEmpty;
    }

    private static void UpdatePassives(CUnit unit, bool nClean)
    {
        if (!nClean && !unit.PassivesAreDue)
            return;
        var passives = unit.GetPassivenessManager();
        // Passives that count time are always due. This is set first, because the updates below can make the others due again.
        unit.PassivesAreDue = passives.IsPassivitySkillCountDownExist();
        if (!unit.UnitIsDead())
            unit.Update_Unit_Skill_Passiveness();
        foreach (var passive in passives.Snapshot)
            UpdatePassive(unit, passive, on: !nClean && ConditionsHold(passive) && !unit.UnitIsDead());
    }

    private static void UpdatePassive(CUnit unit, BattleSequenceSkillInfo_Pas passive, bool on)
    {
        if (passive._passiveResultsList is not { } results)
            return;
        var show = true;
        for (var i = 0; show && i < results.Count; i++)
            show = unit.Update_Unit_Skill_Passiveness_Status(results[i]);
        passive._enable = show;

        var uid = unit.uID;
        for (var i = 0; i < results.Count; i++)
        {
            var result = results[i];
            unit.Update_Unit_Skill_Passiveness_Status(result);
            (result._nIndex, result._psid) = (i, passive._psid);
            if ((ScopeType)result._scope is ScopeType.Single or ScopeType.MultipleSingle)
                unit.Mark_Unit_Skill_Passiveness_Flag(passive._psid, ResultKey(uid, passive._psid, result._rid, i), result, on, show);
        }
    }
}
