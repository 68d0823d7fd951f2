using SafeType;

namespace GameHost;

/// <summary>An attribute entry: a change of an attribute or state that an effect unit applies to its targets.</summary>
public sealed class SattributeData
{
    [RecordFieldKey("attributesid")] public int _attributesid; // SAttribute
    [RecordFieldKey("time")] public float _time; // seconds
    [RecordFieldKey("offset")] public SafeInt Offset; // absolute change
    [RecordFieldKey("offset2")] public SafeInt Offset2;
    [RecordFieldKey("rate")] public int _rate;
    [RecordFieldKey("percent")] public SafeFloat _percent; // relative change
    [RecordFieldKey("percent2")] public SafeFloat _percent2;
    [RecordFieldKey("condition")] public int _condition;
    [RecordFieldKey("reset")] public int _reset; // 1: temporary, reverted at its end
    [RecordFieldKey("durationTime")] public float _durationTime;
    [RecordFieldKey("acceleratedSpeed")] public float _acceleratedSpeed; // of a forced motion
    [RecordFieldKey("additive")] public int _additive;
    [RecordFieldKey("additive_s")] public int _additive_s; // stacking
    [RecordFieldKey("additive_s_num")] public int _additive_s_num; // maximum number of stacks
    public List<CritInfo>? _critInfoVec;
    [RecordFieldKey("sbuffType")] public int _sbuffType; // SBuffType
    [RecordFieldKey("sbuffLev")] public int _sbuffLev; // SBuffLev
    [RecordFieldKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [RecordFieldKey("disperseType")] public int _disperseType;
    [RecordFieldKey("valueIntExt_0")] public int _valueIntExt_0;
    [RecordFieldKey("identifiers")] public int _identifiers; // marker given to the target, Identifiers
    [RecordFieldKey("needIdentifiers")] public int _needIdentifiers; // marker that the target must have
    [RecordFieldKey("needNoIdentifiers")] public int _needNoIdentifiers; // marker that the target must not have
    [RecordFieldKey("needMainTarget")] public int _needMainTarget;
    [RecordFieldKey("needSender")] public int _needSender;
    [RecordFieldKey("conditionLayers")] public int _conditionLayers;
    [RecordFieldKey("conditionTarget")] public int _conditionTarget; // ConditionTarget
    [RecordFieldKey("conditionCount")] public int _conditionCount;
    [RecordFieldKey("harmMultipleRateByLayers")] public int _harmMultipleRateByLayers;
    [RecordFieldKey("conditionAttributeid")] public int _conditionAttributeid;
    [RecordFieldKey("conditionSequelaeid")] public int _conditionSequelaeid;
    [RecordFieldKey("conditionSid")] public int _conditionSid;
    [RecordFieldKey("conditionUid")] public int _conditionUid;
    [RecordFieldKey("conditionBuffType")] public int _conditionBuffType;
    [RecordFieldKey("conditionsBuffCategory")] public int _conditionsBuffCategory;
    [RecordFieldKey("harmCount")] public int _harmCount; // hits after which the effect ends
    [RecordFieldKey("customization")] public int _customization;
    [RecordFieldKey("targetArmyType")] public int _targetArmyType; // bit mask of Army_Type
    [RecordFieldKey("targetRace")] public int _targetRace; // bit mask of Army_Race
    [RecordFieldKey("targetCondType")] public int _targetCondType;
    [RecordFieldKey("immuneBufInfo")] public string? _immuneBufInfo; // immunities given to the target
    [RecordFieldKey("shaderStr")] public string? _shaderStr; // appearance of the target meanwhile
    [RecordFieldKey("effectStr")] public string? _effectStr; // effect object shown meanwhile
    [RecordFieldKey("effectPath")] public string? _effectPath;
    [RecordFieldKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [RecordFieldKey("probability")] public SafeFloat _probability;
    [RecordFieldKey("randomMin")] public SafeFloat _randomMin;
    [RecordFieldKey("randomMax")] public SafeFloat _randomMax;
    [RecordFieldKey("minAngle")] public float _minAngle;
    [RecordFieldKey("maxAngle")] public float _maxAngle;
    public string? _valueStr_0;
    public string? _valueStr_1;
    [RecordFieldKey("delayIdentifiers")] public int _delayIdentifiers;
    [RecordFieldKey("sNeedIdentifiers")] public int _sNeedIdentifiers; // marker that the sender must have
    [RecordFieldKey("rNeedIdentifiers")] public int _rNeedIdentifiers; // marker that the receiver must have
    [RecordFieldKey("params")] public string? _params;
    [RecordFieldKey("actionName"), NotCopiedToChildRecords] public string? _actionName;
    [RecordFieldKey("actionDelay"), NotCopiedToChildRecords] public float _actionDelay;
    [RecordFieldKey("endMode"), NotCopiedToChildRecords] public string? _endMode; // effect object shown at the start
    [RecordFieldKey("endModeBind"), NotCopiedToChildRecords] public int _endModeBind; // ROLE_EFFECT_BIND
    [RecordFieldKey("endModeDelay"), NotCopiedToChildRecords] public float _endModeDelay;
    [RecordFieldKey("addValueCondType"), NotCopiedToChildRecords] public int _addValueCondType; // AddValueConditionType
    [RecordFieldKey("addOffsetValue"), NotCopiedToChildRecords] public SafeFloat _addOffsetValue; // added to Offset if the condition holds
    [RecordFieldKey("addPercentValue"), NotCopiedToChildRecords] public SafeFloat _addPercentValue;
    [RecordFieldKey("addOffset2Value"), NotCopiedToChildRecords] public SafeFloat _addOffset2Value;
    [RecordFieldKey("addPercent2Value"), NotCopiedToChildRecords] public SafeFloat _addPercent2Value;
    [RecordFieldKey("addTimeValue"), NotCopiedToChildRecords] public SafeFloat _addTimeValue;
    [RecordFieldKey("addValueCondValue1"), NotCopiedToChildRecords] public int _addValueCondValue1;
    [RecordFieldKey("addValueCondValue2"), NotCopiedToChildRecords] public int _addValueCondValue2;
    [RecordFieldKey("addValueCondValue3"), NotCopiedToChildRecords] public int _addValueCondValue3;

    internal SattributeData Copy(bool isTop)
    {
        var copy = new SattributeData();
        (isTop ? SkillRecordCloner<SattributeData>.CopyValues : SkillRecordCloner<SattributeData>.CopyValuesToChild)(this, copy);
        copy._critInfoVec = SkillRecordListCloner.Copy(_critInfoVec, null, SkillRecordCloner<CritInfo>.Copy);
        return copy;
    }
}
