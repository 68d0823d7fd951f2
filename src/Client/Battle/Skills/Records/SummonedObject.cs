using System.Numerics;

namespace GameHost;

/// <summary>An object that an effect unit summons: a projectile, a skill object or a troop.</summary>
public sealed class SummonedObject
{
    [RecordFieldKey("summonedObjectMode")] public string? _summonedObjectMode;
    [RecordFieldKey("localRotains")] public string? _localRotains;
    [RecordFieldKey("summonedObjectModePath")] public string? _summonedObjectModePath;
    [RecordFieldKey("scount")] public int _scount; // number of objects
    [RecordFieldKey("lifeTime")] public float _lifeTime; // seconds
    [RecordFieldKey("speed")] public float _speed;
    public BattleSkillInfo? _battleSkillInfo; // effect unit that the object delivers
    [RecordFieldKey("stype")] public int _summonedObjectType; // SummonedObjectType
    [RecordFieldKey("srandomMax")] public int _sRandomMax;
    [RecordFieldKey("sradius")] public float _sRadius;
    [RecordFieldKey("srect")] public int _sRect; // a rectangle, encoded as in BattleSkillInfo
    [RecordFieldKey("baseCorpsID")] public int _baseCorpsID; // corps of a summoned troop
    [RecordFieldKey("baseSoliderID")] public int _baseSoliderID;
    [RecordFieldKey("atkParam")] public float _atkParam; // strength factors of a summoned troop, with the next three
    [RecordFieldKey("defParam")] public float _defParam;
    [RecordFieldKey("mdefParam")] public float _mdefParam;
    [RecordFieldKey("hpParam")] public float _hpParam;
    [RecordFieldKey("skillLock")] public int _skillLock;
    [RecordFieldKey("skillLv")] public int _skillLv;
    [RecordFieldKey("skillIntensive")] public int _skillIntensive;
    [RecordFieldKey("loadMaxCount")] public int _loadMaxCount; // maximum number that exist at once
    [RecordFieldKey("inheritStr")] public string? _inheritStr;
    [RecordFieldKey("selectType")] public int _selectType; // SelectType
    [RecordFieldKey("localAngle")] public float _localAngle;
    [RecordFieldKey("sendPointStr")] public string? _sendPointStr;
    public Vector3 _sendPoint;
    [RecordFieldKey("moveType")] public int _moveType; // MoveType
    [RecordFieldKey("missCorrect")] public float _missCorrect;
    [RecordFieldKey("useSkillCondition")] public int _useSkillCondition; // SummonUseSkillCondition
    [RecordFieldKey("skillLoopDelay")] public float _skillLoopDelay;
    [RecordFieldKey("summonID")] public int _summonID;
    [RecordFieldKey("scale")] public float _scale;
    public float _radius; // this and the next four: position, from the last row of a nested table
    public float _angle;
    public float _targetPosX;
    public float _targetPosY;
    public int _layout;
    [RecordFieldKey("lifeTimeEx")] public float _lifeTimeEx;
    [RecordFieldKey("lifeTimeExCondType")] public int _lifeTimeExCondType; // SummonLifeTimeCondition
    [RecordFieldKey("lifeTimeExCondValue1")] public int _lifeTimeExCondValue1;
    [RecordFieldKey("lifeTimeExCondValue2")] public int _lifeTimeExCondValue2;
    [RecordFieldKey("lifeTimeExCondValue3")] public int _lifeTimeExCondValue3;
    [RecordFieldKey("loopAddRadius")] public float _loopAddRadius;

    internal SummonedObjectType Kind => (SummonedObjectType)_summonedObjectType;

    /// <summary>Scale of the object; 1 when the table gives none.</summary>
    internal float Size => _scale == 0f ? 1f : _scale;

    /// <summary>
    /// Returns the corps from which a summoned troop is created. Null for objects that are not troops. Callers must not change the corps.
    /// </summary>
    internal BaseCorpsInfo? FindCorps() => _baseCorpsID == 0 ? null : InstanceManager.Config.getBaseCorpsConfigId(_baseCorpsID);

    internal SummonedObject Copy(int sid)
    {
        var copy = SkillRecordCloner<SummonedObject>.Copy(this);
        copy._battleSkillInfo = _battleSkillInfo?.CopyAsChild(sid);
        return copy;
    }
}
