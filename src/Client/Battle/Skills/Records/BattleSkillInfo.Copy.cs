namespace GameHost;

public sealed partial class BattleSkillInfo
{
    public BattleSkillInfo() { }

    public BattleSkillInfo(int nSid) => _sid = nSid;

    /// <summary>The scope, a <see cref="ScopeType"/>. Stored encoded, with a key per record, so that memory never shows it.</summary>
    public int Scope
    {
        get => _scope ^ _scopeKey;
        set
        {
            if (_scopeKey == 0)
                _scopeKey = Random.Shared.Next(1, 0xfffe);
            _scope = value ^ _scopeKey;
        }
    }

    internal ReadOnlySpan<SummonedObject> Summons => _summonedObjectData.AsSpanOrEmpty();

    public float GetRadius() => _radius;

    public void SetRadius(float radius) => _radius = radius;

    /// <summary>
    /// Copies another unit, except for the fields that belong to the owner. Child units get their attribute effects without the fields
    /// marked <see cref="NotCopiedToChildRecordsAttribute"/>, and so does this unit when <paramref name="isTop"/> is false.
    /// </summary>
    internal void CopyFrom(BattleSkillInfo source, bool isTop)
    {
        SkillRecordCloner<BattleSkillInfo>.CopyValues(source, this);
        Scope = source.Scope;
        _targetCount = 0;
        _offsetAngles = SkillRecordListCloner.Copy(source._offsetAngles, _offsetAngles);
        _passivenessList = SkillRecordListCloner.Copy(source._passivenessList, _passivenessList);
        _sattributeData = SkillRecordListCloner.Copy(source._sattributeData, _sattributeData, a => a.Copy(isTop));
        _sequelaeData = SkillRecordListCloner.Copy(source._sequelaeData, _sequelaeData, SkillRecordCloner<SequelaeData>.Copy);
        _summonedObjectData = SkillRecordListCloner.Copy(source._summonedObjectData, _summonedObjectData, o => o.Copy(_sid));
        var owner = isTop ? _sid : source._sid;
        _uidExtData = SkillRecordListCloner.Copy(source._uidExtData, _uidExtData, u => u.CopyAsChild(owner));
    }

    /// <summary>
    /// Returns a copy of this effect unit to be nested in another one, for example as a follow-up effect unit. <paramref name="sid"/> is
    /// the id of the skill that the copy belongs to.
    /// </summary>
    internal BattleSkillInfo CopyAsChild(int sid)
    {
        var copy = new BattleSkillInfo(sid);
        copy.CopyFrom(this, isTop: false);
        return copy;
    }

    /// <summary>Returns those effect units with this id that the objects summoned by this effect unit deliver.</summary>
    internal IEnumerable<BattleSkillInfo> DeliveredBySummons(int uid) =>
        _summonedObjectData?.Select(o => o._battleSkillInfo).OfType<BattleSkillInfo>().Where(u => u._uid == uid) ?? [];
}
