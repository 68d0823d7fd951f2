using System.Numerics;

namespace GameHost;

/// <summary>An object that an effect unit summons: a projectile, a skill object or a troop.</summary>
public sealed class SummonedObject
{
    [SourceKey("summonedObjectMode")] public string? _summonedObjectMode;
    [SourceKey("localRotains")] public string? _localRotains;
    [SourceKey("summonedObjectModePath")] public string? _summonedObjectModePath;
    [SourceKey("scount")] public int _scount; // number of objects
    [SourceKey("lifeTime")] public float _lifeTime; // seconds
    [SourceKey("speed")] public float _speed;
    public BattleSkillInfo? _battleSkillInfo; // effect unit that the object delivers
    [SourceKey("stype")] public int _summonedObjectType; // SummonedObjectType
    [SourceKey("srandomMax")] public int _sRandomMax;
    [SourceKey("sradius")] public float _sRadius;
    [SourceKey("srect")] public int _sRect; // a box, encoded as in BattleSkillInfo
    [SourceKey("baseCorpsID")] public int _baseCorpsID; // corps of a summoned troop
    [SourceKey("baseSoliderID")] public int _baseSoliderID;
    [SourceKey("atkParam")] public float _atkParam; // strength factors of a summoned troop, with the next three
    [SourceKey("defParam")] public float _defParam;
    [SourceKey("mdefParam")] public float _mdefParam;
    [SourceKey("hpParam")] public float _hpParam;
    [SourceKey("skillLock")] public int _skillLock;
    [SourceKey("skillLv")] public int _skillLv;
    [SourceKey("skillIntensive")] public int _skillIntensive;
    [SourceKey("loadMaxCount")] public int _loadMaxCount; // maximum number that exist at once
    [SourceKey("inheritStr")] public string? _inheritStr;
    [SourceKey("selectType")] public int _selectType; // SelectType
    [SourceKey("localAngle")] public float _localAngle;
    [SourceKey("sendPointStr")] public string? _sendPointStr;
    public Vector3 _sendPoint;
    [SourceKey("moveType")] public int _moveType; // MoveType
    [SourceKey("missCorrect")] public float _missCorrect;
    [SourceKey("useSkillCondition")] public int _useSkillCondition; // SummonUseSkillCondition
    [SourceKey("skillLoopDelay")] public float _skillLoopDelay;
    [SourceKey("summonID")] public int _summonID;
    [SourceKey("scale")] public float _scale;
    public float _radius; // this and the next four: position, from the last row of a nested table
    public float _angle;
    public float _targetPosX;
    public float _targetPosY;
    public int _layout;
    [SourceKey("lifeTimeEx")] public float _lifeTimeEx;
    [SourceKey("lifeTimeExCondType")] public int _lifeTimeExCondType; // SummonLifeTimeCondition
    [SourceKey("lifeTimeExCondValue1")] public int _lifeTimeExCondValue1;
    [SourceKey("lifeTimeExCondValue2")] public int _lifeTimeExCondValue2;
    [SourceKey("lifeTimeExCondValue3")] public int _lifeTimeExCondValue3;
    [SourceKey("loopAddRadius")] public float _loopAddRadius;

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
