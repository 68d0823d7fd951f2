namespace GameHost;

/// <summary>A corps sent into a battle by a spawn point.</summary>
public sealed class DynamicMonsterData
{
    public int _missionId;
    [SourceKey("roundId")] public int _roundId;
    [SourceKey("cropsId")] public int _cropsId;
    [SourceKey("atkParam")] public float _atkParam;
    [SourceKey("defParam")] public float _defParam;
    [SourceKey("mdefParam")] public float _mdefParam;
    [SourceKey("hpParam")] public float _hpParam;
    [SourceKey("skillLock")] public int _skillLock;
    [SourceKey("skillLv")] public int _skillLv;

    /// <summary>Seconds after the previous corps.</summary>
    [SourceKey("starTime")] public float _delayTime;
}
