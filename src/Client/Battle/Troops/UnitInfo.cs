namespace GameHost;

/// <summary>One soldier before it stands on the battlefield, and what it was made from while it does.</summary>
public sealed class UnitInfo
{
    private static readonly Action<UnitInfo, UnitInfo> CopyAll = FieldCopy.Of<UnitInfo>(_ => true);
    private static readonly Action<UnitInfo, UnitInfo> CopyKind =
        FieldCopy.Of<UnitInfo>(field => !field.IsDefined(typeof(OfSlotAttribute), inherit: false));

    /// <summary>The server's number of this soldier where its wounds are kept.</summary>
    [OfSlot] public int _serverId;

    [OfSlot] public int _uid;
    [Key("utype")] public int _utype;

    /// <summary>The kind of soldier; 0 or less leaves the slot empty.</summary>
    [Key("id"), OfSlot] public int _modeid;

    public string? _name;
    [OfSlot] public int _camp;
    [Key("speed")] public float _speed;

    /// <summary>Names the pool of its figures.</summary>
    [Key("modeName")] public string? _modeName;

    [Key("path"), OfSlot] public string? _path;

    /// <summary>Chooses the class of the unit.</summary>
    [Key("scriptName")] public string? _scriptName;

    [Key("scale")] public float _scale;
    [Key("race"), OfSlot] public int _race;

    /// <summary>A <see cref="MilitaryRank"/>.</summary>
    [Key("leader")] public int _leader;

    /// <summary>Soldiers with the same number can act together.</summary>
    [Key("fetter")] public int _fetter;

    /// <summary>An <see cref="Army_Type"/>, that of the corps.</summary>
    [OfSlot] public int _numbering;

    [OfSlot] public int _activate;

    /// <summary>1: waits until its corps calls it.</summary>
    [OfSlot] public int _summon;

    /// <summary>Seconds, or <see cref="CunitBase.EndlessLife"/>.</summary>
    public float _lifeTime = CunitBase.EndlessLife;

    [OfSlot] public bool _bossTroop;
    [Key("hp")] public int _hp;
    [Key("hp"), OfSlot] public int _maxHp;
    [Key("mp")] public int _mp;
    [Key("mp"), OfSlot] public int _maxMp;
    [Key("radius")] public float _radius;

    /// <summary>As configured; the common attack decides how far a unit reaches.</summary>
    [Key("attackDis")] public float _attackDis;

    [Key("guardDis")] public float _guardDis;
    [Key("height")] public float _height;

    /// <summary>Height of the health bar.</summary>
    [Key("hpHeight")] public float _hpHeight;

    public int _soldierId;
    [Key("atk")] public int _atk;
    [Key("def")] public int _def;
    [Key("mDef")] public int _mDef;
    [Key("atk")] public int _baseAtk;
    [Key("hp")] public int _baseHp;
    [Key("def")] public int _baseDef;
    [Key("atkSpeed")] public float _baseAtkSpeed;
    public float _crit;
    public float _defCrit;
    public float _hit;
    public float _dodge;
    public float _critRatio;
    public float _defCritRatio;
    public float _hitRatio;
    public float _dodgeRatio;
    public float _recoveryRate;
    public float _sDamageReduce;
    public float _pDamageReduce;
    public float _pPenetrability;
    public float _critDamage;
    public float _critDamageExt;
    public int _blockReduceValue;
    public int _blockReducePercent;
    public float _tenacity;
    public float _tenacityBite;
    [OfSlot] public int _defGrow;
    [Key("proportion")] public int _proportion;

    /// <summary>Group of the corps, 1 to 5, or 99 for summoned soldiers; the formation seats it by this.</summary>
    [OfSlot] public int _stanceMarker;

    /// <summary>Place to castable skill; 0 is the common attack.</summary>
    [OfSlot] public Dictionary<int, int>? _skillTreeDic;

    /// <summary>Place to passive skill.</summary>
    [OfSlot] public Dictionary<int, int>? _passivitySkillTreeDic;

    /// <summary>Skill to its packed level; see <see cref="PackedLevel"/>.</summary>
    [OfSlot] public Dictionary<int, int>? _skillInfoExtDic;

    /// <summary>How much others give way to it, moving and standing.</summary>
    [Key("moveCollision")] public int _moveCollision;

    [Key("stopCollision")] public int _stopCollision;
    [Key("collisionRadius")] public float _collisionRadius;
    [Key("baseBehaviorTree1")] public string? _baseBehaviorTree1;
    [Key("baseBehaviorTree2")] public string? _baseBehaviorTree2;
    [Key("ExtBehaviorTree1")] public string? _ExtBehaviorTree1;
    [Key("ExtBehaviorTree2")] public string? _ExtBehaviorTree2;
    [Key("ExtBehaviorTree3")] public string? _ExtBehaviorTree3;

    /// <summary>"0" for none.</summary>
    [Key("AIScriptName")] public string? _AIScriptName;

    [Key("ProfessionalSkill")] public int _ProfessionalSkill;

    /// <summary>The twelve skills in the order of the configuration.</summary>
    [OfSlot] public List<int>? _skillList;

    public UnitInfo()
    {
    }

    /// <summary>A full copy that shares nothing; only the server's number stays behind.</summary>
    public UnitInfo(UnitInfo other)
    {
        CopyAll(other, this);
        _serverId = 0;
        _skillTreeDic = CopyOf(other._skillTreeDic);
        _passivitySkillTreeDic = CopyOf(other._passivitySkillTreeDic);
        _skillInfoExtDic = CopyOf(other._skillInfoExtDic);
        _skillList = other._skillList is { Count: > 0 } skills ? [.. skills] : null;
    }

    /// <summary>Takes over what kind of soldier <paramref name="source"/> is, unhurt, and keeps what belongs to the slot.</summary>
    public void CopyTo(UnitInfo source)
    {
        CopyKind(source, this);
        _maxHp = source._hp;
        _maxMp = source._mp;
        _skillTreeDic = CopyOf(source._skillTreeDic) ?? _skillTreeDic;
        _passivitySkillTreeDic = CopyOf(source._passivitySkillTreeDic) ?? _passivitySkillTreeDic;
        _skillInfoExtDic = CopyOf(source._skillInfoExtDic) ?? _skillInfoExtDic;
    }

    private static Dictionary<int, int>? CopyOf(Dictionary<int, int>? map) =>
        map is { Count: > 0 } ? new Dictionary<int, int>(map) : null;

    /// <summary>Belongs to the place in the troop, not to the kind of soldier that fills it.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    private sealed class OfSlotAttribute : Attribute;
}
