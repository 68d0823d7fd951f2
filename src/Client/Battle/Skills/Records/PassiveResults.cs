using SafeType;

namespace GameHost;

/// <summary>A result of a passive skill: an effect that applies while the skill is active.</summary>
public sealed class PassiveResults
{
    [SourceKey("rid", Required = true)] public int _rid;
    [SourceKey("prType")] public int _prType; // PassiveResultsType
    [SourceKey("intervalTime")] public SafeFloat _intervalTime;
    [SourceKey("radius")] public SafeFloat _radius;
    [SourceKey("percent")] public SafeFloat _percent;
    [SourceKey("value")] public SafeInt _value;
    [SourceKey("scope")] public int _scope; // ScopeType
    [SourceKey("compare_c")] public SafeInt _compare_c; // used by the condition
    [SourceKey("value_c")] public SafeInt _value_c;
    [SourceKey("percent_c")] public SafeFloat _percent_c;
    [SourceKey("percent_h")] public SafeFloat _percent_h; // used by the effect
    [SourceKey("struckDownCount")] public int _struckDownCount;
    [SourceKey("value_h")] public SafeInt _value_h;
    [SourceKey("additive_s")] public int _additive_s; // stacking
    [SourceKey("uidExt")] public int _uidExt; // follow-up effect unit
    [SourceKey("identification")] public int _identification;
    [SourceKey("maxLayers")] public int _maxLayers;
    [SourceKey("pskillCD")] public SafeFloat _pskillCD;
    [SourceKey("needAttributesid")] public int _needAttributesid;
    [SourceKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [SourceKey("needNoIdentifiers")] public int _needNoIdentifiers;
    [SourceKey("needIdentifiers")] public int _needIdentifiers;
    [SourceKey("needSequelaeid")] public int _needSequelaeid;
    [SourceKey("targetCamp")] public int _targetCamp;
    [SourceKey("targetRace")] public int _targetRace;
    [SourceKey("targetTid")] public int _targetTid;
    [SourceKey("conditionCount")] public int _conditionCount;
    [SourceKey("conditionCount_c")] public int _conditionCount_c;
    [SourceKey("conditionUid")] public int _conditionUid;
    [SourceKey("conditionSid")] public int _conditionSid;
    [SourceKey("conditionArmyType")] public int _conditionArmyType;
    [SourceKey("conditionLeader")] public int _conditionLeader;
    [NeverCloneField] public int _moveType;
    [NeverCloneField] public SafeFloat _curTime;
    [NeverCloneField] public int _lev;
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _starLev;
    [NeverCloneField] public int _nIndex;
    public int _psid; // set when the result is updated
    public BattleSkillInfo? _uidExtData;
    [SourceKey("effectMode_Opp")] public string? _effectMode_Opp; // effect object on the opponent
    [SourceKey("effectPath_Opp")] public string? _effectPath_Opp;
    public bool _enable = true;
    [SourceKey("strengthenUId")] public int _strengthenUId; // effect unit that the result strengthens
    [SourceKey("strengthenValueType")] public string? _strengthenValueType; // field of that unit
    [SourceKey("delayTime")] public float _delayTime;
}
