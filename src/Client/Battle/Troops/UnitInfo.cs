namespace GameHost;

/// <summary>Data from which a unit is created. The unit keeps it while it is on the battlefield.</summary>
public sealed class UnitInfo
{
    private static readonly Action<UnitInfo, UnitInfo> CopyAll = RecordCopierCompiler.CreateCopier<UnitInfo>(_ => true);
    private static readonly Action<UnitInfo, UnitInfo> CopyWithoutSlotFields =
        RecordCopierCompiler.CreateCopier<UnitInfo>(field => !field.IsDefined(typeof(TroopSlotOwnedFieldAttribute), inherit: false));

    /// <summary>Server id of this soldier in the records of wounded soldiers.</summary>
    [TroopSlotOwnedField] public int _serverId;

    [TroopSlotOwnedField] public int _uid;
    [RecordFieldKey("utype")] public int _utype;

    /// <summary>Model id; 0 or less for an empty slot.</summary>
    [RecordFieldKey("id"), TroopSlotOwnedField] public int _modeid;

    public string? _name;
    [TroopSlotOwnedField] public int _camp;
    [RecordFieldKey("speed")] public float _speed;

    /// <summary>Name of the model and of its object pool.</summary>
    [RecordFieldKey("modeName")] public string? _modeName;

    [RecordFieldKey("path"), TroopSlotOwnedField] public string? _path;

    /// <summary>Class name of the unit.</summary>
    [RecordFieldKey("scriptName")] public string? _scriptName;

    [RecordFieldKey("scale")] public float _scale;
    [RecordFieldKey("race"), TroopSlotOwnedField] public int _race;

    /// <summary>A <see cref="MilitaryRank"/>.</summary>
    [RecordFieldKey("leader")] public int _leader;

    /// <summary>Units with the same number can act together.</summary>
    [RecordFieldKey("fetter")] public int _fetter;

    /// <summary>The <see cref="Army_Type"/> of the corps.</summary>
    [TroopSlotOwnedField] public int _numbering;

    [TroopSlotOwnedField] public int _activate;

    /// <summary>1 for a unit that stays inactive until its corps calls it.</summary>
    [TroopSlotOwnedField] public int _summon;

    /// <summary>Seconds, or <see cref="CunitBase.UnlimitedLifeTime"/>.</summary>
    public float _lifeTime = CunitBase.UnlimitedLifeTime;

    [TroopSlotOwnedField] public bool _bossTroop;
    [RecordFieldKey("hp")] public int _hp;
    [RecordFieldKey("hp"), TroopSlotOwnedField] public int _maxHp;
    [RecordFieldKey("mp")] public int _mp;
    [RecordFieldKey("mp"), TroopSlotOwnedField] public int _maxMp;
    [RecordFieldKey("radius")] public float _radius;

    /// <summary>Configured value only: the common attack determines the actual range.</summary>
    [RecordFieldKey("attackDis")] public float _attackDis;

    [RecordFieldKey("guardDis")] public float _guardDis;
    [RecordFieldKey("height")] public float _height;

    /// <summary>Height of the health bar.</summary>
    [RecordFieldKey("hpHeight")] public float _hpHeight;

    public int _soldierId;
    [RecordFieldKey("atk")] public int _atk;
    [RecordFieldKey("def")] public int _def;
    [RecordFieldKey("mDef")] public int _mDef;
    [RecordFieldKey("atk")] public int _baseAtk;
    [RecordFieldKey("hp")] public int _baseHp;
    [RecordFieldKey("def")] public int _baseDef;
    [RecordFieldKey("atkSpeed")] public float _baseAtkSpeed;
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
    [TroopSlotOwnedField] public int _defGrow;
    [RecordFieldKey("proportion")] public int _proportion;

    /// <summary>
    /// Group of the corps: 1 to 5, or 99 for summoned soldiers. Determines the slots that the unit can take in the formation.
    /// </summary>
    [TroopSlotOwnedField] public int _stanceMarker;

    /// <summary>Active skills by slot. Slot 0 is the common attack.</summary>
    [TroopSlotOwnedField] public Dictionary<int, int>? _skillTreeDic;

    /// <summary>Passive skills by slot.</summary>
    [TroopSlotOwnedField] public Dictionary<int, int>? _passivitySkillTreeDic;

    /// <summary>Packed skill levels by skill id; see <see cref="SkillUpgradeLevels"/>.</summary>
    [TroopSlotOwnedField] public Dictionary<int, int>? _skillInfoExtDic;

    /// <summary>Resistance to being pushed aside while moving; <see cref="_stopCollision"/> is the same while standing.</summary>
    [RecordFieldKey("moveCollision")] public int _moveCollision;

    [RecordFieldKey("stopCollision")] public int _stopCollision;
    [RecordFieldKey("collisionRadius")] public float _collisionRadius;
    [RecordFieldKey("baseBehaviorTree1")] public string? _baseBehaviorTree1;
    [RecordFieldKey("baseBehaviorTree2")] public string? _baseBehaviorTree2;
    [RecordFieldKey("ExtBehaviorTree1")] public string? _ExtBehaviorTree1;
    [RecordFieldKey("ExtBehaviorTree2")] public string? _ExtBehaviorTree2;
    [RecordFieldKey("ExtBehaviorTree3")] public string? _ExtBehaviorTree3;

    /// <summary>"0" for none.</summary>
    [RecordFieldKey("AIScriptName")] public string? _AIScriptName;

    [RecordFieldKey("ProfessionalSkill")] public int _ProfessionalSkill;

    /// <summary>The twelve skill ids, in the order of the configuration.</summary>
    [TroopSlotOwnedField] public List<int>? _skillList;

    public UnitInfo()
    {
    }

    /// <summary>Creates a deep copy, but without the server id.</summary>
    public UnitInfo(UnitInfo other)
    {
        CopyAll(other, this);
        _serverId = 0;
        _skillTreeDic = CopyOf(other._skillTreeDic);
        _passivitySkillTreeDic = CopyOf(other._passivitySkillTreeDic);
        _skillInfoExtDic = CopyOf(other._skillInfoExtDic);
        _skillList = other._skillList is { Count: > 0 } skills ? [.. skills] : null;
    }

    /// <summary>
    /// Copies the kind of soldier from <paramref name="source"/> to this slot, at full health. Keeps the fields that belong to the slot.
    /// </summary>
    public void CopyTo(UnitInfo source)
    {
        CopyWithoutSlotFields(source, this);
        _maxHp = source._hp;
        _maxMp = source._mp;
        _skillTreeDic = CopyOf(source._skillTreeDic) ?? _skillTreeDic;
        _passivitySkillTreeDic = CopyOf(source._passivitySkillTreeDic) ?? _passivitySkillTreeDic;
        _skillInfoExtDic = CopyOf(source._skillInfoExtDic) ?? _skillInfoExtDic;
    }

    private static Dictionary<int, int>? CopyOf(Dictionary<int, int>? map) =>
        map is { Count: > 0 } ? new Dictionary<int, int>(map) : null;

    /// <summary>Marks a field that belongs to the slot in the troop, not to the kind of soldier that fills it.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    private sealed class TroopSlotOwnedFieldAttribute : Attribute;
}
