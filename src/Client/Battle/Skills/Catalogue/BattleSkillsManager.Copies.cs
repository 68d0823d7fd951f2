using Lua;

namespace GameHost;

/// <summary>Copies skills. A copy shares no data with the catalogue or with other copies.</summary>
public sealed partial class BattleSkillsManager
{
    /// <summary>
    /// Copies the effect unit with this id into <paramref name="info"/>. Returns false, without changing anything, if the id is unknown.
    /// </summary>
    public bool GetSkillInfo(int uid, [InOut] BattleSkillInfo info)
    {
        if (!BattleSkillInfoDic.TryGetValue(uid, out var unit))
            return false;
        info.CopyFrom(unit, isTop: true);
        return true;
    }

    /// <summary>Copies an effect unit as a child of another one: without the fields that only a skill's own units use.</summary>
    public void GetSkillInfo(BattleSkillInfo nBattleSkillInfo, [InOut] BattleSkillInfo info) =>
        info.CopyFrom(nBattleSkillInfo, isTop: false);

    /// <summary>The catalogue's own record of an active skill, which callers must not change. Null if the id is unknown.</summary>
    public BattleSequenceSkillInfo? GetSequenceSkillInfo(int sid) => BattleSequenceSkillInfoDic.GetValueOrDefault(sid);

    /// <summary>
    /// Copies the active skill with this id into <paramref name="info"/>. Returns false, without changing anything, if the id is unknown.
    /// </summary>
    public bool GetSequenceSkillInfo(int sid, [InOut] BattleSequenceSkillInfo info)
    {
        if (!BattleSequenceSkillInfoDic.TryGetValue(sid, out var skill))
            return false;
        info.CopyFrom(skill);
        info._battleSkillInfoVec = SkillRecordListCloner.Copy(skill._battleSkillInfoVec, info._battleSkillInfoVec, unit =>
        {
            var copy = new BattleSkillInfo(sid) { _passivenessList = SkillRecordListCloner.Copy(info._battlePassivenessVec, null) };
            if (!GetSkillInfo(unit._uid, copy))
                copy._enable = false;
            return copy;
        });
        info.PropagateHitRate(withPassives: true);
        return true;
    }

    /// <summary>
    /// Copies a skill that may itself be a modified copy into <paramref name="info"/>. The new effect units get <paramref name="sid"/> as
    /// the id of their skill.
    /// </summary>
    public void GetSequenceSkillInfo([InOut] BattleSequenceSkillInfo info, BattleSequenceSkillInfo copyInfo, int sid)
    {
        info.ClearLists();
        info.CopyFrom(copyInfo);
        info._battleSkillInfoVec = SkillRecordListCloner.Copy(copyInfo._battleSkillInfoVec, info._battleSkillInfoVec, unit =>
        {
            var copy = new BattleSkillInfo(sid) { _passivenessList = SkillRecordListCloner.Copy(info._battlePassivenessVec, null) };
            GetSkillInfo(unit, copy);
            return copy;
        });
        info.PropagateHitRate(withPassives: false);
    }

    /// <summary>The catalogue's own record of a passive skill, which callers must not change. Null if the id is unknown.</summary>
    public BattleSequenceSkillInfo_Pas? GetSequencePassiveSkillInfo(int psid) => BattleSequenceSkillInfo_PasDic.GetValueOrDefault(psid);

    /// <summary>
    /// Copies the passive skill with this id into <paramref name="info"/>. Returns false, without changing anything, if the id is unknown.
    /// </summary>
    public bool GetSequencePassiveSkillInfo(int psid, [InOut] BattleSequenceSkillInfo_Pas info)
    {
        if (!BattleSequenceSkillInfo_PasDic.TryGetValue(psid, out var skill))
            return false;
        SkillRecordCloner<BattleSequenceSkillInfo_Pas>.CopyValues(skill, info);
        info._passiveConditionsList = SkillRecordListCloner.Copy(
            skill._passiveConditionsList, info._passiveConditionsList, condition => CopyOfCondition(condition._cid));
        info._passiveResultsList = SkillRecordListCloner.Copy(
            skill._passiveResultsList, info._passiveResultsList, result => CopyOfResult(result._rid, psid));
        return true;
    }

    // An id that is not in the catalogue gives a blank record; blank effect units and results are disabled.

    private BattleSkillInfo CopyOfUnit(int uid, int sid)
    {
        var copy = new BattleSkillInfo(sid);
        if (!GetSkillInfo(uid, copy))
            copy._enable = false;
        return copy;
    }

    private PassiveConditions CopyOfCondition(int cid) =>
        passiveConditionsDic.TryGetValue(cid, out var condition)
            ? SkillRecordCloner<PassiveConditions>.Copy(condition)
            : new PassiveConditions();

    private PassiveResults CopyOfResult(int rid, int psid)
    {
        if (!passiveResultsDic.TryGetValue(rid, out var result))
            return new PassiveResults { _enable = false };
        var copy = SkillRecordCloner<PassiveResults>.Copy(result);
        if (result._uidExt > 0)
            copy._uidExtData = CopyOfUnit(result._uidExt, psid);
        return copy;
    }
}
