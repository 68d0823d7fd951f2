/*
 * Swaps records in the shared skill catalogue for emptied ones, so a change is seen by whatever
 * reads that catalogue until disposal. The constructor sends each number of the ability down the
 * path for cast skills or the one for passives; both empty the units behind it first and then put
 * a freshly filled record in its place. Every swap goes through one method that also stores how to
 * take it back.
 */
using GameHost;

namespace Bench;

/// <summary>
/// Removes the effect of an ability from the skill tables until this is disposed. Soldiers still cast it, which takes its usual time and
/// the same random numbers, but what it delivers is empty. A passive that only sets a mark loses its results instead.
/// </summary>
internal sealed class DisabledAbility : IDisposable
{
    private readonly BattleSkillsManager catalogue = BattleSkillsManager.Instance;
    private readonly Stack<Action> undo = [];

    public DisabledAbility(Ability ability)
    {
        foreach (var number in ability.Numbers)
        {
            if (catalogue.GetSequenceSkillInfo(number) is { } skill)
                DisableSkill(skill);
            else
                DisablePassive(catalogue.GetSequencePassiveSkillInfo(number)!);
        }
    }

    public void Dispose()
    {
        // Last swap first: if two skills share unit 7, the second swap kept the already emptied
        // record, and only the first kept the full one. A second call finds the stack empty and
        // does nothing.
        while (undo.TryPop(out var restore))
            restore();
    }

    private static void Empty(BattleSkillInfo entry)
    {
        entry.Atk = 0;
        entry._sattributeData?.ForEach(effect => (effect._attributesid, effect._identifiers) = ((int)SAttribute.Nothing, 0));
        entry._sequelaeData?.Clear();
        entry._uidExtData?.ForEach(Empty);
        // The two kinds that stay are emptied through the skill they carry, in the loop below.
        entry._summonedObjectData?.RemoveAll(summoned => (SummonedObjectType)summoned._summonedObjectType is not
            (SummonedObjectType.SummonedObjectType_EnergyBall or SummonedObjectType.SummonedObjectType_Weapon));
        foreach (var delivered in (entry._summonedObjectData ?? []).Select(summoned => summoned._battleSkillInfo).OfType<BattleSkillInfo>())
            Empty(delivered);
    }

    private void DisableSkill(BattleSequenceSkillInfo skill)
    {
        foreach (var uid in (skill._battleSkillInfoVec ?? []).Select(entry => entry._uid).Append(skill._nBattleSkillInfoBy))
            DisableUnit(uid);
        // Nothing empties this record itself, so it must be filled after its units were replaced.
        var emptied = new BattleSequenceSkillInfo();
        catalogue.GetSequenceSkillInfo(skill._sid, emptied);
        Replace(catalogue.BattleSequenceSkillInfoDic, skill._sid, emptied);
    }

    private void DisablePassive(BattleSequenceSkillInfo_Pas passive)
    {
        // The list is fixed before any unit is emptied, as emptying changes what HasEffect
        // answers.
        var units = (passive._passiveResultsList ?? []).Select(result => result._uidExt).Where(HasEffect).ToList();
        units.ForEach(DisableUnit);
        var emptied = new BattleSequenceSkillInfo_Pas();
        catalogue.GetSequencePassiveSkillInfo(passive._psid, emptied);
        // No unit to empty means that the results themselves are the effect.
        if (units.Count == 0)
            emptied._passiveResultsList?.Clear();
        Replace(catalogue.BattleSequenceSkillInfo_PasDic, passive._psid, emptied);
    }

    /// <summary>
    /// An attack value alone does not count, nor does an id without a record.
    /// </summary>
    private bool HasEffect(int uid) => catalogue.BattleSkillInfoDic.GetValueOrDefault(uid) is { } unit
        && (unit._sattributeData?.Exists(effect => effect._attributesid != (int)SAttribute.Nothing) == true
            || unit._sequelaeData?.Count > 0 || unit._summonedObjectData?.Count > 0);

    private void DisableUnit(int uid)
    {
        var emptied = new BattleSkillInfo();
        if (!catalogue.GetSkillInfo(uid, emptied))
            return;
        Empty(emptied);
        Replace(catalogue.BattleSkillInfoDic, uid, emptied);
    }

    private void Replace<T>(Dictionary<int, T> records, int id, T emptied)
    {
        // Throws if the id has no record yet.
        var kept = records[id];
        undo.Push(() => records[id] = kept);
        records[id] = emptied;
    }
}
