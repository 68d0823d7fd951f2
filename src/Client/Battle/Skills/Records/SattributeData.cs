using SafeType;

namespace GameHost;

/// <summary>A change of an attribute or a state that an effect unit gives to those it strikes.</summary>
public sealed class SattributeData
{
    [Key("attributesid")] public int _attributesid; // SAttribute
    [Key("time")] public float _time; // seconds
    [Key("offset")] public SafeInt Offset; // whole change
    [Key("offset2")] public SafeInt Offset2;
    [Key("rate")] public int _rate;
    [Key("percent")] public SafeFloat _percent; // relative change
    [Key("percent2")] public SafeFloat _percent2;
    [Key("condition")] public int _condition;
    [Key("reset")] public int _reset; // 1: lasts and is undone at its end
    [Key("durationTime")] public float _durationTime;
    [Key("acceleratedSpeed")] public float _acceleratedSpeed; // of a forced motion
    [Key("additive")] public int _additive;
    [Key("additive_s")] public int _additive_s; // stacking
    [Key("additive_s_num")] public int _additive_s_num; // most stacks
    public List<CritInfo>? _critInfoVec;
    [Key("sbuffType")] public int _sbuffType; // SBuffType
    [Key("sbuffLev")] public int _sbuffLev; // SBuffLev
    [Key("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [Key("disperseType")] public int _disperseType;
    [Key("valueIntExt_0")] public int _valueIntExt_0;
    [Key("identifiers")] public int _identifiers; // marker it gives, Identifiers
    [Key("needIdentifiers")] public int _needIdentifiers; // markers the target must carry
    [Key("needNoIdentifiers")] public int _needNoIdentifiers; // and must not carry
    [Key("needMainTarget")] public int _needMainTarget;
    [Key("needSender")] public int _needSender;
    [Key("conditionLayers")] public int _conditionLayers;
    [Key("conditionTarget")] public int _conditionTarget; // ConditionTarget
    [Key("conditionCount")] public int _conditionCount;
    [Key("harmMultipleRateByLayers")] public int _harmMultipleRateByLayers;
    [Key("conditionAttributeid")] public int _conditionAttributeid;
    [Key("conditionSequelaeid")] public int _conditionSequelaeid;
    [Key("conditionSid")] public int _conditionSid;
    [Key("conditionUid")] public int _conditionUid;
    [Key("conditionBuffType")] public int _conditionBuffType;
    [Key("conditionsBuffCategory")] public int _conditionsBuffCategory;
    [Key("harmCount")] public int _harmCount; // hits after which it ends
    [Key("customization")] public int _customization;
    [Key("targetArmyType")] public int _targetArmyType; // Army_Type, one bit each
    [Key("targetRace")] public int _targetRace; // Army_Race, one bit each
    [Key("targetCondType")] public int _targetCondType;
    [Key("immuneBufInfo")] public string? _immuneBufInfo; // immunities it gives
    [Key("shaderStr")] public string? _shaderStr; // look of the target while it lasts
    [Key("effectStr")] public string? _effectStr; // effect object while it lasts
    [Key("effectPath")] public string? _effectPath;
    [Key("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    [Key("probability")] public SafeFloat _probability;
    [Key("randomMin")] public SafeFloat _randomMin;
    [Key("randomMax")] public SafeFloat _randomMax;
    [Key("minAngle")] public float _minAngle;
    [Key("maxAngle")] public float _maxAngle;
    public string? _valueStr_0;
    public string? _valueStr_1;
    [Key("delayIdentifiers")] public int _delayIdentifiers;
    [Key("sNeedIdentifiers")] public int _sNeedIdentifiers; // marker the sender must carry
    [Key("rNeedIdentifiers")] public int _rNeedIdentifiers; // marker the receiver must carry
    [Key("params")] public string? _params;
    [Key("actionName"), TopOnly] public string? _actionName;
    [Key("actionDelay"), TopOnly] public float _actionDelay;
    [Key("endMode"), TopOnly] public string? _endMode; // effect object at its start
    [Key("endModeBind"), TopOnly] public int _endModeBind; // ROLE_EFFECT_BIND
    [Key("endModeDelay"), TopOnly] public float _endModeDelay;
    [Key("addValueCondType"), TopOnly] public int _addValueCondType; // AddValueConditionType
    [Key("addOffsetValue"), TopOnly] public SafeFloat _addOffsetValue; // added to Offset when the condition holds
    [Key("addPercentValue"), TopOnly] public SafeFloat _addPercentValue;
    [Key("addOffset2Value"), TopOnly] public SafeFloat _addOffset2Value;
    [Key("addPercent2Value"), TopOnly] public SafeFloat _addPercent2Value;
    [Key("addTimeValue"), TopOnly] public SafeFloat _addTimeValue;
    [Key("addValueCondValue1"), TopOnly] public int _addValueCondValue1;
    [Key("addValueCondValue2"), TopOnly] public int _addValueCondValue2;
    [Key("addValueCondValue3"), TopOnly] public int _addValueCondValue3;

    internal SattributeData Copy(bool isTop)
    {
        var copy = new SattributeData();
        (isTop ? SkillRecord<SattributeData>.CopyValues : SkillRecord<SattributeData>.CopyValuesBelow)(this, copy);
        copy._critInfoVec = SkillLists.Copy(_critInfoVec, null, SkillRecord<CritInfo>.Copy);
        return copy;
    }
}
