using SafeType;

namespace GameHost;

/// <summary>What a passive skill does while it works.</summary>
public sealed class PassiveResults
{
    [Key("rid", Required = true)] public int _rid;
    [Key("prType")] public int _prType; // PassiveResultsType
    [Key("intervalTime")] public SafeFloat _intervalTime;
    [Key("radius")] public SafeFloat _radius;
    [Key("percent")] public SafeFloat _percent;
    [Key("value")] public SafeInt _value;
    [Key("scope")] public int _scope; // ScopeType
    [Key("compare_c")] public SafeInt _compare_c; // of the condition part
    [Key("value_c")] public SafeInt _value_c;
    [Key("percent_c")] public SafeFloat _percent_c;
    [Key("percent_h")] public SafeFloat _percent_h; // of the effect part
    [Key("struckDownCount")] public int _struckDownCount;
    [Key("value_h")] public SafeInt _value_h;
    [Key("additive_s")] public int _additive_s; // stacking
    [Key("uidExt")] public int _uidExt; // follow-up effect unit
    [Key("identification")] public int _identification;
    [Key("maxLayers")] public int _maxLayers;
    [Key("pskillCD")] public SafeFloat _pskillCD;
    [Key("needAttributesid")] public int _needAttributesid;
    [Key("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [Key("needNoIdentifiers")] public int _needNoIdentifiers;
    [Key("needIdentifiers")] public int _needIdentifiers;
    [Key("needSequelaeid")] public int _needSequelaeid;
    [Key("targetCamp")] public int _targetCamp;
    [Key("targetRace")] public int _targetRace;
    [Key("targetTid")] public int _targetTid;
    [Key("conditionCount")] public int _conditionCount;
    [Key("conditionCount_c")] public int _conditionCount_c;
    [Key("conditionUid")] public int _conditionUid;
    [Key("conditionSid")] public int _conditionSid;
    [Key("conditionArmyType")] public int _conditionArmyType;
    [Key("conditionLeader")] public int _conditionLeader;
    [Own] public int _moveType;
    [Own] public SafeFloat _curTime;
    [Own] public int _lev;
    [Own] public int _intensifyLev;
    [Own] public int _starLev;
    [Own] public int _nIndex;
    public int _psid; // set by who runs the result
    public BattleSkillInfo? _uidExtData;
    [Key("effectMode_Opp")] public string? _effectMode_Opp; // effect object on the opponent
    [Key("effectPath_Opp")] public string? _effectPath_Opp;
    public bool _enable = true;
    [Key("strengthenUId")] public int _strengthenUId; // effect unit it strengthens
    [Key("strengthenValueType")] public string? _strengthenValueType; // and the field of it
    [Key("delayTime")] public float _delayTime;
}
