using Lua;

namespace GameHost;

/// <summary>Hands out copies. They share nothing with the catalogue or with each other.</summary>
public sealed partial class BattleSkillsManager
{
    /// <summary>Fills <paramref name="info"/> with the effect unit of this id; false, and nothing is changed, when there is none.</summary>
    public bool GetSkillInfo(int uid, [InOut] BattleSkillInfo info)
    {
        if (!BattleSkillInfoDic.TryGetValue(uid, out var unit))
            return false;
        info.CopyFrom(unit, isTop: true);
        return true;
    }

    public void GetSkillInfo(BattleSkillInfo nBattleSkillInfo, [InOut] BattleSkillInfo info) =>
        info.CopyFrom(nBattleSkillInfo, isTop: false);

    /// <summary>The skill of the catalogue itself, to be read only.</summary>
    public BattleSequenceSkillInfo? GetSequenceSkillInfo(int sid) => BattleSequenceSkillInfoDic.GetValueOrDefault(sid);

    /// <summary>Fills <paramref name="info"/> with the skill of this id; false, and nothing is changed, when there is none.</summary>
    public bool GetSequenceSkillInfo(int sid, [InOut] BattleSequenceSkillInfo info)
    {
        if (!BattleSequenceSkillInfoDic.TryGetValue(sid, out var skill))
            return false;
        info.CopyFrom(skill);
        info._battleSkillInfoVec = SkillListCopier.Copy(skill._battleSkillInfoVec, info._battleSkillInfoVec, unit =>
        {
            var copy = new BattleSkillInfo(sid) { _passivenessList = SkillListCopier.Copy(info._battlePassivenessVec, null) };
            if (!GetSkillInfo(unit._uid, copy))
                copy._enable = false;
            return copy;
        });
        info.PropagateHitRate(withPassives: true);
        return true;
    }

    /// <summary>
    /// Fills <paramref name="info"/> with a skill that may itself be a changed copy. Its effect units will belong to
    /// <paramref name="sid"/>.
    /// </summary>
    public void GetSequenceSkillInfo([InOut] BattleSequenceSkillInfo info, BattleSequenceSkillInfo copyInfo, int sid)
    {
        info.ClearLists();
        info.CopyFrom(copyInfo);
        info._battleSkillInfoVec = SkillListCopier.Copy(copyInfo._battleSkillInfoVec, info._battleSkillInfoVec, unit =>
        {
            var copy = new BattleSkillInfo(sid) { _passivenessList = SkillListCopier.Copy(info._battlePassivenessVec, null) };
            GetSkillInfo(unit, copy);
            return copy;
        });
        info.PropagateHitRate(withPassives: false);
    }

    /// <summary>The passive skill of the catalogue itself, to be read only.</summary>
    public BattleSequenceSkillInfo_Pas? GetSequencePassiveSkillInfo(int psid) => BattleSequenceSkillInfo_PasDic.GetValueOrDefault(psid);

    /// <summary>
    /// Fills <paramref name="info"/> with the passive skill of this id; false, and nothing is changed, when there is none.
    /// </summary>
    public bool GetSequencePassiveSkillInfo(int psid, [InOut] BattleSequenceSkillInfo_Pas info)
    {
        if (!BattleSequenceSkillInfo_PasDic.TryGetValue(psid, out var skill))
            return false;
        SkillRecordCloner<BattleSequenceSkillInfo_Pas>.CopyValues(skill, info);
        info._passiveConditionsList =
            SkillListCopier.Copy(skill._passiveConditionsList, info._passiveConditionsList, condition => CopyOfCondition(condition._cid));
        info._passiveResultsList =
            SkillListCopier.Copy(skill._passiveResultsList, info._passiveResultsList, result => CopyOfResult(result._rid, psid));
        return true;
    }

    // An id that the catalogue does not have gives a blank record, which is disabled.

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
