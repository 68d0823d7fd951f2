/*
 * Holds one passive skill result as plain data, without logic of its own. Fields with a
 * RecordFieldKey are tied to a named key, and the unkeyed ones are state that other code fills in.
 * When SkillRecordCloner copies such a record, the field's type and its NeverCloneField mark
 * decide what the copy takes over, so a new field needs both chosen deliberately.
 */
using SafeType;

namespace GameHost;

/// <summary>A result of a passive skill: an effect that applies while the skill is active.</summary>
public sealed class PassiveResults
{
    [RecordFieldKey("rid", Required = true)] public int _rid;
    [RecordFieldKey("prType")] public int _prType; // PassiveResultsType
    [RecordFieldKey("intervalTime")] public SafeFloat _intervalTime;
    [RecordFieldKey("radius")] public SafeFloat _radius;
    [RecordFieldKey("percent")] public SafeFloat _percent;
    [RecordFieldKey("value")] public SafeInt _value;
    [RecordFieldKey("scope")] public int _scope; // ScopeType
    [RecordFieldKey("compare_c")] public SafeInt _compare_c; // used by the condition
    [RecordFieldKey("value_c")] public SafeInt _value_c;
    [RecordFieldKey("percent_c")] public SafeFloat _percent_c;
    [RecordFieldKey("percent_h")] public SafeFloat _percent_h; // used by the effect
    [RecordFieldKey("struckDownCount")] public int _struckDownCount;
    [RecordFieldKey("value_h")] public SafeInt _value_h;
    [RecordFieldKey("additive_s")] public int _additive_s; // stacking
    [RecordFieldKey("uidExt")] public int _uidExt; // follow-up effect unit
    [RecordFieldKey("identification")] public int _identification;
    [RecordFieldKey("maxLayers")] public int _maxLayers;
    [RecordFieldKey("pskillCD")] public SafeFloat _pskillCD;
    [RecordFieldKey("needAttributesid")] public int _needAttributesid;
    [RecordFieldKey("sbuffCategory")] public int _sbuffCategory; // SBuffSbuffCategory
    [RecordFieldKey("needNoIdentifiers")] public int _needNoIdentifiers;
    [RecordFieldKey("needIdentifiers")] public int _needIdentifiers;
    [RecordFieldKey("needSequelaeid")] public int _needSequelaeid;
    [RecordFieldKey("targetCamp")] public int _targetCamp;
    [RecordFieldKey("targetRace")] public int _targetRace;
    [RecordFieldKey("targetTid")] public int _targetTid;
    [RecordFieldKey("conditionCount")] public int _conditionCount;
    [RecordFieldKey("conditionCount_c")] public int _conditionCount_c;
    [RecordFieldKey("conditionUid")] public int _conditionUid;
    [RecordFieldKey("conditionSid")] public int _conditionSid;
    [RecordFieldKey("conditionArmyType")] public int _conditionArmyType;
    [RecordFieldKey("conditionLeader")] public int _conditionLeader;
    /// <summary>
    /// SkillRecordCloner skips this field and the five marked ones after it: a fresh copy has them
    /// at their defaults, while copying into an existing record leaves that record's values
    /// untouched.
    /// </summary>
    [NeverCloneField] public int _moveType;
    [NeverCloneField] public SafeFloat _curTime;
    [NeverCloneField] public int _lev;
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _starLev;
    [NeverCloneField] public int _nIndex;
    /// <summary>
    /// Has no NeverCloneField mark, so a copy keeps the source's value until it is set again.
    /// </summary>
    public int _psid; // set when the result is updated
    /// <summary>
    /// The cloner leaves out nested records, so a copy has null here until this is assigned
    /// separately.
    /// </summary>
    public BattleSkillInfo? _uidExtData;
    /// <summary>
    /// Strings pass the cloner's type test although they are reference types, so copies keep this
    /// text.
    /// </summary>
    [RecordFieldKey("effectMode_Opp")] public string? _effectMode_Opp; // effect object on the opponent
    [RecordFieldKey("effectPath_Opp")] public string? _effectPath_Opp;
    /// <summary>
    /// A new record starts enabled, but CopyValues then overwrites the initial value: copying a
    /// disabled result gives a disabled copy.
    /// </summary>
    public bool _enable = true;
    [RecordFieldKey("strengthenUId")] public int _strengthenUId; // effect unit that the result strengthens
    [RecordFieldKey("strengthenValueType")] public string? _strengthenValueType; // field of that unit
    [RecordFieldKey("delayTime")] public float _delayTime;
}
