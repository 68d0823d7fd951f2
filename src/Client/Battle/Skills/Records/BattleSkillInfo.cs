using SafeType;

namespace GameHost;

/// <summary>One delivery of a skill: whom it reaches, what it does to them, and how it looks.</summary>
public sealed partial class BattleSkillInfo
{
    [Own] public int _sid; // the skill, or passive skill, that this unit belongs to
    [Key("uid")] public int _uid;
    [Key("utype")] public int _utype;
    [Key("name")] public string? _name;
    [Key("des")] public string? _des;
    [Key("atk")] public SafeInt Atk; // base damage
    [Key("harmType")] public int _harmType; // Harm_Type
    [Key("acount")] public SafeInt Acount; // most hits or targets
    [Key("multipleCount")] public SafeInt MultipleCount; // repeats of the multiple scopes
    [Own] public int _scope; // ScopeType, hidden: read and write Scope
    [Own] public int _scopeKey;
    [Key("radius")] public SafeFloat _radius; // of a round scope, in grid units
    [Key("modeName")] public string? _modeName; // effect object of the delivery
    [Key("modeResScale")] public float _modeResScale; // its scale
    [Key("modeSoundStr")] public string? _modeSoundStr; // its sound
    [Key("soundStr")] public string? _soundStr;
    [Key("soundPriority")] public int _soundPriority;
    [Key("path")] public string? _path; // resource path of the effect object
    [Key("sustainTime")] public float _sustainTime; // seconds
    [Key("nocuity")] public int _nocuity; // Nocuity
    [Key("impacts")] public int _impacts; // Impacts
    [Key("endMode")] public string? _endMode; // effect object on each struck target
    [Key("endModePath")] public string? _endModePath;
    [Key("endModeCategory")] public int _endModeCategory;
    [Key("endModeLoading")] public int _endModeLoading;
    [Key("target")] public int _sTarget; // STarget
    [Key("targetX")] public float _sTargetX; // used with STarget.Custom
    [Key("targetY")] public float _sTargetY;
    [Key("isBehined")] public int _isBehined; // a commander's cast: 0 at the goal, 1 and 2 from the commander
    [Key("delay")] public float _sDelay; // seconds before the delivery
    [Key("delay_hithand")] public float _sDelay_hithand; // seconds before the hit effect
    [Key("endModeBind")] public int _endModeBind; // ROLE_EFFECT_BIND
    [Key("delay_takehand")] public float _sDelay_takeHand; // seconds before the sender's hand effect
    public List<SattributeData>? _sattributeData;
    public List<SequelaeData>? _sequelaeData;
    [Key("projectile")] public string? _projectile;
    [Key("projectileEnd")] public string? _projectileEnd; // effect where the projectile ends
    [Key("projectileEndPath")] public string? _projectileEndPath;
    [Key("trajectory")] public int _trajectory; // Trajectory
    [Key("rect")] public int _rect; // a box of width × 100 + depth in grid units; up to 100 the scope is round
    [Key("collectionAnchors")] public int _collectionAnchors; // CollectionAnchors
    [Key("sectorAngle")] public float _sectorAngle; // degrees
    public List<float>? _offsetAngles;
    [Key("probability")] public float _probability;
    [Key("probabilityExt")] public float _probabilityExt; // added against ordinary soldiers
    public List<BattleSkillInfo>? _uidExtData; // follow-up units
    [Key("uidExtType")] public int _uidExtType; // when the follow-up units fire, UidExtType
    public List<SummonedObject>? _summonedObjectData;
    [Key("identifiersRequire")] public int _identifiersRequire; // Identifiers
    [Key("senderPointX")] public float _senderPointX; // where the delivery starts, from the sender
    [Key("senderPointY")] public float _senderPointY;
    [Key("senderPointZ")] public float _senderPointZ;
    [Key("hitRateCorrect")] public float _hitRateCorrect;
    [Key("isShowNum")] public int _isShowNum;
    [Key("isShowHpBar")] public int _isShowHpBar;
    [Key("destinationType")] public int _destinationType;
    [Own] public int _lev;
    [Own] public int _intensifyLev;
    [Own] public int _starLev;
    public List<int>? _passivenessList; // passive results bound to the unit
    public bool _enable = true;
    [Own] public uint _mainTargetUnitId;
    public SafeFloat _additionalDamagePercent_Phy;
    public SafeFloat _additionalDamagePercent_Mag;
    [Own] public int _targetCount;
    [Own] public bool _isUseUidExtTypeBefore;
    [Key("atk")] public SafeInt AtkBase; // Atk as the table gives it
    public SafeInt AtkExtLv; // what the level has added to Atk
    public SafeInt AtkExtBreakLv; // what the break has added
    [Own] public float _offsetAngle;
    [Own] public SafeInt StrikeBackPercent;
    [Key("uidExtParam1")] public int _uidExtParam1;
    [Key("uidExtParam2")] public int _uidExtParam2;
    [Key("uidExtParam3")] public int _uidExtParam3;
}
