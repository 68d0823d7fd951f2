namespace GameHost;

/// <summary>A corps sent into a battle by a spawn point.</summary>
public sealed class DynamicMonsterData
{
    public int _missionId;
    [RecordFieldKey("roundId")] public int _roundId;
    [RecordFieldKey("cropsId")] public int _cropsId;
    [RecordFieldKey("atkParam")] public float _atkParam;
    [RecordFieldKey("defParam")] public float _defParam;
    [RecordFieldKey("mdefParam")] public float _mdefParam;
    [RecordFieldKey("hpParam")] public float _hpParam;
    [RecordFieldKey("skillLock")] public int _skillLock;
    [RecordFieldKey("skillLv")] public int _skillLv;

    /// <summary>Seconds after the previous corps.</summary>
    [RecordFieldKey("starTime")] public float _delayTime;
}
