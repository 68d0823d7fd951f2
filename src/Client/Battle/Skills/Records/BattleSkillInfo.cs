using SafeType;

namespace GameHost;

/// <summary>An effect unit: one delivery of a skill, with its targets, its effects on them and its visuals.</summary>
public sealed partial class BattleSkillInfo
{
    [NeverCloneField] public int _sid; // the skill, or passive skill, that this unit belongs to
    [SourceKey("uid")] public int _uid;
    [SourceKey("utype")] public int _utype;
    [SourceKey("name")] public string? _name;
    [SourceKey("des")] public string? _des;
    [SourceKey("atk")] public SafeInt Atk; // base damage
    [SourceKey("harmType")] public int _harmType; // Harm_Type
    [SourceKey("acount")] public SafeInt Acount; // maximum number of hits or targets
    [SourceKey("multipleCount")] public SafeInt MultipleCount; // repetitions, for the scopes named Multiple…
    [NeverCloneField] public int _scope; // ScopeType, encoded: use Scope
    [NeverCloneField] public int _scopeKey;
    [SourceKey("radius")] public SafeFloat _radius; // of a circular scope, in grid cells
    [SourceKey("modeName")] public string? _modeName; // effect object of the delivery
    [SourceKey("modeResScale")] public float _modeResScale; // its scale
    [SourceKey("modeSoundStr")] public string? _modeSoundStr; // its sound
    [SourceKey("soundStr")] public string? _soundStr;
    [SourceKey("soundPriority")] public int _soundPriority;
    [SourceKey("path")] public string? _path; // resource path of the effect object
    [SourceKey("sustainTime")] public float _sustainTime; // seconds
    [SourceKey("nocuity")] public int _nocuity; // Nocuity
    [SourceKey("impacts")] public int _impacts; // Impacts
    [SourceKey("endMode")] public string? _endMode; // effect object on each target hit
    [SourceKey("endModePath")] public string? _endModePath;
    [SourceKey("endModeCategory")] public int _endModeCategory;
    [SourceKey("endModeLoading")] public int _endModeLoading;
    [SourceKey("target")] public int _sTarget; // STarget
    [SourceKey("targetX")] public float _sTargetX; // used with STarget.Custom
    [SourceKey("targetY")] public float _sTargetY;
    [SourceKey("isBehined")] public int _isBehined; // a commander's cast: 0 at the goal, 1 and 2 from the commander
    [SourceKey("delay")] public float _sDelay; // seconds before the delivery
    [SourceKey("delay_hithand")] public float _sDelay_hithand; // seconds before the hit effect
    [SourceKey("endModeBind")] public int _endModeBind; // ROLE_EFFECT_BIND
    [SourceKey("delay_takehand")] public float _sDelay_takeHand; // seconds before the sender's hand effect
    public List<SattributeData>? _sattributeData;
    public List<SequelaeData>? _sequelaeData;
    [SourceKey("projectile")] public string? _projectile;
    [SourceKey("projectileEnd")] public string? _projectileEnd; // effect where the projectile ends
    [SourceKey("projectileEndPath")] public string? _projectileEndPath;
    [SourceKey("trajectory")] public int _trajectory; // Trajectory
    [SourceKey("rect")] public int _rect; // a box of width × 100 + length, in grid cells; up to 100 the scope is a circle
    [SourceKey("collectionAnchors")] public int _collectionAnchors; // CollectionAnchors
    [SourceKey("sectorAngle")] public float _sectorAngle; // degrees
    public List<float>? _offsetAngles;
    [SourceKey("probability")] public float _probability;
    [SourceKey("probabilityExt")] public float _probabilityExt; // added against ordinary soldiers
    public List<BattleSkillInfo>? _uidExtData; // follow-up effect units
    [SourceKey("uidExtType")] public int _uidExtType; // when the follow-up effect units are delivered, UidExtType
    public List<SummonedObject>? _summonedObjectData;
    [SourceKey("identifiersRequire")] public int _identifiersRequire; // Identifiers
    [SourceKey("senderPointX")] public float _senderPointX; // start of the delivery, relative to the sender
    [SourceKey("senderPointY")] public float _senderPointY;
    [SourceKey("senderPointZ")] public float _senderPointZ;
    [SourceKey("hitRateCorrect")] public float _hitRateCorrect;
    [SourceKey("isShowNum")] public int _isShowNum;
    [SourceKey("isShowHpBar")] public int _isShowHpBar;
    [SourceKey("destinationType")] public int _destinationType;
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
    [SourceKey("atk")] public SafeInt AtkBase; // Atk as given in the table
    public SafeInt AtkExtLv; // part of Atk added by levels
    public SafeInt AtkExtBreakLv; // part of Atk added by breaks
    [NeverCloneField] public float _offsetAngle;
    [NeverCloneField] public SafeInt StrikeBackPercent;
    [SourceKey("uidExtParam1")] public int _uidExtParam1;
    [SourceKey("uidExtParam2")] public int _uidExtParam2;
    [SourceKey("uidExtParam3")] public int _uidExtParam3;
}
