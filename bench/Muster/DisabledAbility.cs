using GameHost;

namespace Bench;

/// <summary>
/// Takes the effect out of an ability in the catalogue, for all who learn it until this is disposed. It is still cast, takes its time
/// and draws its lots, but what it delivers is empty. A passive that delivers no more than a mark loses its results instead.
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
                MuteSkill(skill);
            else
                MutePassive(catalogue.GetSequencePassiveSkillInfo(number)!);
        }
    }

    public void Dispose()
    {
        while (undo.TryPop(out var putBack))
            putBack();
    }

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

    private void MuteSkill(BattleSequenceSkillInfo skill)
    {
        foreach (var uid in (skill._battleSkillInfoVec ?? []).Select(entry => entry._uid).Append(skill._nBattleSkillInfoBy))
            MuteUnit(uid);
        var muted = new BattleSequenceSkillInfo();
        catalogue.GetSequenceSkillInfo(skill._sid, muted);
        Replace(catalogue.BattleSequenceSkillInfoDic, skill._sid, muted);
    }

    private void MutePassive(BattleSequenceSkillInfo_Pas passive)
    {
        var units = (passive._passiveResultsList ?? []).Select(result => result._uidExt).Where(HasEffect).ToList();
        units.ForEach(MuteUnit);
        var muted = new BattleSequenceSkillInfo_Pas();
        catalogue.GetSequencePassiveSkillInfo(passive._psid, muted);
        if (units.Count == 0)
            muted._passiveResultsList?.Clear();
        Replace(catalogue.BattleSequenceSkillInfo_PasDic, passive._psid, muted);
    }

    private bool HasEffect(int uid) => catalogue.BattleSkillInfoDic.GetValueOrDefault(uid) is { } unit
        && (unit._sattributeData?.Exists(effect => effect._attributesid != (int)SAttribute.Nothing) == true
            || unit._sequelaeData?.Count > 0 || unit._summonedObjectData?.Count > 0);

    private void MuteUnit(int uid)
    {
        var muted = new BattleSkillInfo();
        if (!catalogue.GetSkillInfo(uid, muted))
            return;
        Empty(muted);
        Replace(catalogue.BattleSkillInfoDic, uid, muted);
    }

    private void Replace<T>(Dictionary<int, T> records, int id, T muted)
    {
        var kept = records[id];
        undo.Push(() => records[id] = kept);
        records[id] = muted;
    }
}
