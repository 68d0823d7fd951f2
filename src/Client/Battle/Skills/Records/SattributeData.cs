using SafeType;

namespace GameHost;

/// <summary>An attribute entry: a change of an attribute or state that an effect unit applies to its targets.</summary>
public sealed class SattributeData
{
    [SourceKey("attributesid")] public int _attributesid; // SAttribute
    [SourceKey("time")] public float _time; // seconds
    [SourceKey("offset")] public SafeInt Offset; // absolute change
    [SourceKey("offset2")] public SafeInt Offset2;
    [SourceKey("rate")] public int _rate;
    [SourceKey("percent")] public SafeFloat _percent; // relative change
    [SourceKey("percent2")] public SafeFloat _percent2;
    [SourceKey("condition")] public int _condition;
    [SourceKey("reset")] public int _reset; // 1: temporary, reverted at its end
    [SourceKey("durationTime")] public float _durationTime;
    [SourceKey("acceleratedSpeed")] public float _acceleratedSpeed; // of a forced motion
    [SourceKey("additive")] public int _additive;
    [SourceKey("additive_s")] public int _additive_s; // stacking
    [SourceKey("additive_s_num")] public int _additive_s_num; // maximum number of stacks
    public List<CritInfo>? _critInfoVec;
    [SourceKey("sbuffType")] public int _sbuffType; // SBuffType
    [SourceKey("sbuffLev")] public int _sbuffLev; // SBuffLev
    [SourceKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [SourceKey("disperseType")] public int _disperseType;
    [SourceKey("valueIntExt_0")] public int _valueIntExt_0;
    [SourceKey("identifiers")] public int _identifiers; // marker given to the target, Identifiers
    [SourceKey("needIdentifiers")] public int _needIdentifiers; // marker that the target must have
    [SourceKey("needNoIdentifiers")] public int _needNoIdentifiers; // marker that the target must not have
    [SourceKey("needMainTarget")] public int _needMainTarget;
    [SourceKey("needSender")] public int _needSender;
    [SourceKey("conditionLayers")] public int _conditionLayers;
    [SourceKey("conditionTarget")] public int _conditionTarget; // ConditionTarget
    [SourceKey("conditionCount")] public int _conditionCount;
    [SourceKey("harmMultipleRateByLayers")] public int _harmMultipleRateByLayers;
    [SourceKey("conditionAttributeid")] public int _conditionAttributeid;
    [SourceKey("conditionSequelaeid")] public int _conditionSequelaeid;
    [SourceKey("conditionSid")] public int _conditionSid;
    [SourceKey("conditionUid")] public int _conditionUid;
    [SourceKey("conditionBuffType")] public int _conditionBuffType;
    [SourceKey("conditionsBuffCategory")] public int _conditionsBuffCategory;
    [SourceKey("harmCount")] public int _harmCount; // hits after which the effect ends
    [SourceKey("customization")] public int _customization;
    [SourceKey("targetArmyType")] public int _targetArmyType; // bit mask of Army_Type
    [SourceKey("targetRace")] public int _targetRace; // bit mask of Army_Race
    [SourceKey("targetCondType")] public int _targetCondType;
    [SourceKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities given to the target
    [SourceKey("shaderStr")] public string? _shaderStr; // appearance of the target meanwhile
    [SourceKey("effectStr")] public string? _effectStr; // effect object shown meanwhile
    [SourceKey("effectPath")] public string? _effectPath;
    [SourceKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [SourceKey("probability")] public SafeFloat _probability;
    [SourceKey("randomMin")] public SafeFloat _randomMin;
    [SourceKey("randomMax")] public SafeFloat _randomMax;
    [SourceKey("minAngle")] public float _minAngle;
    [SourceKey("maxAngle")] public float _maxAngle;
    public string? _valueStr_0;
    public string? _valueStr_1;
    [SourceKey("delayIdentifiers")] public int _delayIdentifiers;
    [SourceKey("sNeedIdentifiers")] public int _sNeedIdentifiers; // marker that the sender must have
    [SourceKey("rNeedIdentifiers")] public int _rNeedIdentifiers; // marker that the receiver must have
    [SourceKey("params")] public string? _params;
    [SourceKey("actionName"), NotCopiedToChildRecords] public string? _actionName;
    [SourceKey("actionDelay"), NotCopiedToChildRecords] public float _actionDelay;
    [SourceKey("endMode"), NotCopiedToChildRecords] public string? _endMode; // effect object shown at the start
    [SourceKey("endModeBind"), NotCopiedToChildRecords] public int _endModeBind; // ROLE_EFFECT_BIND
    [SourceKey("endModeDelay"), NotCopiedToChildRecords] public float _endModeDelay;
    [SourceKey("addValueCondType"), NotCopiedToChildRecords] public int _addValueCondType; // AddValueConditionType
    [SourceKey("addOffsetValue"), NotCopiedToChildRecords] public SafeFloat _addOffsetValue; // added to Offset when the condition holds
    [SourceKey("addPercentValue"), NotCopiedToChildRecords] public SafeFloat _addPercentValue;
    [SourceKey("addOffset2Value"), NotCopiedToChildRecords] public SafeFloat _addOffset2Value;
    [SourceKey("addPercent2Value"), NotCopiedToChildRecords] public SafeFloat _addPercent2Value;
    [SourceKey("addTimeValue"), NotCopiedToChildRecords] public SafeFloat _addTimeValue;
    [SourceKey("addValueCondValue1"), NotCopiedToChildRecords] public int _addValueCondValue1;
    [SourceKey("addValueCondValue2"), NotCopiedToChildRecords] public int _addValueCondValue2;
    [SourceKey("addValueCondValue3"), NotCopiedToChildRecords] public int _addValueCondValue3;

    internal SattributeData Copy(bool isTop)
    {
        var copy = new SattributeData();
        (isTop ? SkillRecordCloner<SattributeData>.CopyValues : SkillRecordCloner<SattributeData>.CopyValuesToChild)(this, copy);
        copy._critInfoVec = SkillRecordListCloner.Copy(_critInfoVec, null, SkillRecordCloner<CritInfo>.Copy);
        return copy;
    }
}
