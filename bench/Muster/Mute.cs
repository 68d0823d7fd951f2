using GameHost;

namespace Bench;

/// <summary>Takes the effect out of one ability of a soldier, for this life of his.</summary>
internal static class Mute
{
    /// <summary>A passive is forgotten. A skill is still cast, takes its time and draws its lots, but what it delivers is empty.</summary>
    public static void Ability(CUnit soldier, int number)
    {
        var (passives, book) = (soldier.GetPassivenessManager(), soldier.GetInitiativenessManager());
        if (passives.PassivityContainsKey(number)?._passiveResultsList?.Exists(WidensAttack) == true)
            book.GetCommonSkill()._battleSkillInfoVec?.ForEach(entry => entry.Scope = (int)ScopeType.Single);
        passives.RemoveOnePassivitySkill(number);
        foreach (var skill in book.GetSkillsMap().Values.Append(book.GetCommonSkill()).Append(book.GetCommonSkill_Addition()))
        {
            if (skill?._sid == number)
                skill._battleSkillInfoVec?.ForEach(Empty);
        }
    }

    /// <summary>Such a result has done its work when his life began.</summary>
    private static bool WidensAttack(PassiveResults result) => result._prType == (int)PassiveResultsType.Result_Multitude_ATK;

    private static void Empty(BattleSkillInfo entry)
    {
        entry.Atk = 0;
        entry._sattributeData?.ForEach(effect => (effect._attributesid, effect._identifiers) = ((int)SAttribute.Nothing, 0));
        entry._sequelaeData?.Clear();
        entry._uidExtData?.ForEach(Empty);
        entry._summonedObjectData?.RemoveAll(summoned => (SummonedObjectType)summoned._summonedObjectType is not
            (SummonedObjectType.SummonedObjectType_EnergyBall or SummonedObjectType.SummonedObjectType_Weapon));
        foreach (var delivered in (entry._summonedObjectData ?? []).Select(summoned => summoned._battleSkillInfo).OfType<BattleSkillInfo>())
            Empty(delivered);
    }
}
