using System.Numerics;

namespace GameHost;

/// <summary>Something that an effect unit puts on the battlefield: a flyer, a skill object or a troop.</summary>
public sealed class SummonedObject
{
    [Key("summonedObjectMode")] public string? _summonedObjectMode;
    [Key("localRotains")] public string? _localRotains;
    [Key("summonedObjectModePath")] public string? _summonedObjectModePath;
    [Key("scount")] public int _scount; // how many
    [Key("lifeTime")] public float _lifeTime; // seconds
    [Key("speed")] public float _speed;
    public BattleSkillInfo? _battleSkillInfo; // what the object does
    [Key("stype")] public int _summonedObjectType; // SummonedObjectType
    [Key("srandomMax")] public int _sRandomMax;
    [Key("sradius")] public float _sRadius;
    [Key("srect")] public int _sRect; // a box, as in the effect unit
    [Key("baseCorpsID")] public int _baseCorpsID; // a summoned troop
    [Key("baseSoliderID")] public int _baseSoliderID;
    [Key("atkParam")] public float _atkParam; // factors of a summoned troop
    [Key("defParam")] public float _defParam;
    [Key("mdefParam")] public float _mdefParam;
    [Key("hpParam")] public float _hpParam;
    [Key("skillLock")] public int _skillLock;
    [Key("skillLv")] public int _skillLv;
    [Key("skillIntensive")] public int _skillIntensive;
    [Key("loadMaxCount")] public int _loadMaxCount; // most that live at once
    [Key("inheritStr")] public string? _inheritStr;
    [Key("selectType")] public int _selectType; // SelectType
    [Key("localAngle")] public float _localAngle;
    [Key("sendPointStr")] public string? _sendPointStr;
    public Vector3 _sendPoint;
    [Key("moveType")] public int _moveType; // MoveType
    [Key("missCorrect")] public float _missCorrect;
    [Key("useSkillCondition")] public int _useSkillCondition; // SummonUseSkillCondition
    [Key("skillLoopDelay")] public float _skillLoopDelay;
    [Key("summonID")] public int _summonID;
    [Key("scale")] public float _scale;
    public float _radius; // this and the next four are the place, from a table of its own
    public float _angle;
    public float _targetPosX;
    public float _targetPosY;
    public int _layout;
    [Key("lifeTimeEx")] public float _lifeTimeEx;
    [Key("lifeTimeExCondType")] public int _lifeTimeExCondType; // SummonLifeTimeCondition
    [Key("lifeTimeExCondValue1")] public int _lifeTimeExCondValue1;
    [Key("lifeTimeExCondValue2")] public int _lifeTimeExCondValue2;
    [Key("lifeTimeExCondValue3")] public int _lifeTimeExCondValue3;
    [Key("loopAddRadius")] public float _loopAddRadius;

    internal SummonedObjectType Kind => (SummonedObjectType)_summonedObjectType;

    /// <summary>The factor of its size; a row that gives none means 1.</summary>
    internal float Size => _scale == 0f ? 1f : _scale;

    /// <summary>The corps that a summoned troop is made of; to be read only.</summary>
    internal BaseCorpsInfo? FindCorps() => _baseCorpsID == 0 ? null : InstanceManager.Config.getBaseCorpsConfigId(_baseCorpsID);

    internal SummonedObject Copy(int sid)
    {
        var copy = SkillRecord<SummonedObject>.Copy(this);
        copy._battleSkillInfo = _battleSkillInfo?.CopyBelow(sid);
        return copy;
    }
}
