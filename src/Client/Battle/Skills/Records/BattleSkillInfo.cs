using SafeType;

namespace GameHost;

/// <summary>An effect unit: one delivery of a skill, with its targets, its effects on them and its visuals.</summary>
public sealed partial class BattleSkillInfo
{
    [NeverCloneField] public int _sid; // the skill, or passive skill, that this unit belongs to
    [RecordFieldKey("uid")] public int _uid;
    [RecordFieldKey("utype")] public int _utype;
    [RecordFieldKey("name")] public string? _name;
    [RecordFieldKey("des")] public string? _des;
    [RecordFieldKey("atk")] public SafeInt Atk; // base damage
    [RecordFieldKey("harmType")] public int _harmType; // Harm_Type
    [RecordFieldKey("acount")] public SafeInt Acount; // maximum number of hits or targets
    [RecordFieldKey("multipleCount")] public SafeInt MultipleCount; // repetitions, for the scopes named Multiple…
    [NeverCloneField] public int _scope; // ScopeType, encoded: use Scope
    [NeverCloneField] public int _scopeKey;
    [RecordFieldKey("radius")] public SafeFloat _radius; // of a circular scope, in grid cells
    [RecordFieldKey("modeName")] public string? _modeName; // effect object of the delivery
    [RecordFieldKey("modeResScale")] public float _modeResScale; // its scale
    [RecordFieldKey("modeSoundStr")] public string? _modeSoundStr; // its sound
    [RecordFieldKey("soundStr")] public string? _soundStr;
    [RecordFieldKey("soundPriority")] public int _soundPriority;
    [RecordFieldKey("path")] public string? _path; // resource path of the effect object
    [RecordFieldKey("sustainTime")] public float _sustainTime; // seconds
    [RecordFieldKey("nocuity")] public int _nocuity; // Nocuity
    [RecordFieldKey("impacts")] public int _impacts; // Impacts
    [RecordFieldKey("endMode")] public string? _endMode; // effect object on each target hit
    [RecordFieldKey("endModePath")] public string? _endModePath;
    [RecordFieldKey("endModeCategory")] public int _endModeCategory;
    [RecordFieldKey("endModeLoading")] public int _endModeLoading;
    [RecordFieldKey("target")] public int _sTarget; // STarget
    [RecordFieldKey("targetX")] public float _sTargetX; // used with STarget.Custom
    [RecordFieldKey("targetY")] public float _sTargetY;
    [RecordFieldKey("isBehined")] public int _isBehined; // a commander's cast: 0 at the goal, 1 and 2 from the commander
    [RecordFieldKey("delay")] public float _sDelay; // seconds before the delivery
    [RecordFieldKey("delay_hithand")] public float _sDelay_hithand; // seconds before the hit effect
    [RecordFieldKey("endModeBind")] public int _endModeBind; // ROLE_EFFECT_BIND
    [RecordFieldKey("delay_takehand")] public float _sDelay_takeHand; // seconds before the sender's hand effect
    public List<SattributeData>? _sattributeData;
    public List<SequelaeData>? _sequelaeData;
    [RecordFieldKey("projectile")] public string? _projectile;
    [RecordFieldKey("projectileEnd")] public string? _projectileEnd; // effect where the projectile ends
    [RecordFieldKey("projectileEndPath")] public string? _projectileEndPath;
    [RecordFieldKey("trajectory")] public int _trajectory; // Trajectory
    [RecordFieldKey("rect")] public int _rect; // a rectangle of width × 100 + length, in grid cells; up to 100 the scope is a circle
    [RecordFieldKey("collectionAnchors")] public int _collectionAnchors; // CollectionAnchors
    [RecordFieldKey("sectorAngle")] public float _sectorAngle; // degrees
    public List<float>? _offsetAngles;
    [RecordFieldKey("probability")] public float _probability;
    [RecordFieldKey("probabilityExt")] public float _probabilityExt; // added against ordinary soldiers
    public List<BattleSkillInfo>? _uidExtData; // follow-up effect units
    [RecordFieldKey("uidExtType")] public int _uidExtType; // when the follow-up effect units are delivered, UidExtType
    public List<SummonedObject>? _summonedObjectData;
    [RecordFieldKey("identifiersRequire")] public int _identifiersRequire; // Identifiers
    [RecordFieldKey("senderPointX")] public float _senderPointX; // start of the delivery, relative to the sender
    [RecordFieldKey("senderPointY")] public float _senderPointY;
    [RecordFieldKey("senderPointZ")] public float _senderPointZ;
    [RecordFieldKey("hitRateCorrect")] public float _hitRateCorrect;
    [RecordFieldKey("isShowNum")] public int _isShowNum;
    [RecordFieldKey("isShowHpBar")] public int _isShowHpBar;
    [RecordFieldKey("destinationType")] public int _destinationType;
    [NeverCloneField] public int _lev;
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _starLev;
    public List<int>? _passivenessList; // ids of the passive skills that affect the unit
    public bool _enable = true;
    [NeverCloneField] public uint _mainTargetUnitId;
    public SafeFloat _additionalDamagePercent_Phy;
    public SafeFloat _additionalDamagePercent_Mag;
    [NeverCloneField] public int _targetCount;
    [NeverCloneField] public bool _isUseUidExtTypeBefore;
    [RecordFieldKey("atk")] public SafeInt AtkBase; // Atk as given in the table
    public SafeInt AtkExtLv; // part of Atk added by levels
    public SafeInt AtkExtBreakLv; // part of Atk added by breaks
    [NeverCloneField] public float _offsetAngle;
    [NeverCloneField] public SafeInt StrikeBackPercent;
    [RecordFieldKey("uidExtParam1")] public int _uidExtParam1;
    [RecordFieldKey("uidExtParam2")] public int _uidExtParam2;
    [RecordFieldKey("uidExtParam3")] public int _uidExtParam3;
}
