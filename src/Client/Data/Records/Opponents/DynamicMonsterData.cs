namespace GameHost;

/// <summary>One corps that a point of a battle sends.</summary>
public sealed class DynamicMonsterData
{
    public int _missionId;
    [Key("roundId")] public int _roundId;
    [Key("cropsId")] public int _cropsId;
    [Key("atkParam")] public float _atkParam;
    [Key("defParam")] public float _defParam;
    [Key("mdefParam")] public float _mdefParam;
    [Key("hpParam")] public float _hpParam;
    [Key("skillLock")] public int _skillLock;
    [Key("skillLv")] public int _skillLv;

    /// <summary>Seconds after the one before it.</summary>
    [Key("starTime")] public float _delayTime;
}
