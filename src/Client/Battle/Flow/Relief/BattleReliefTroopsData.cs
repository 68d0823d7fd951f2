namespace GameHost;

/// <summary>One row of the relief configuration: which group of monsters helps whom, and when.</summary>
public sealed class BattleReliefTroopsData
{
    [SourceKey("reliefTroopsId")] public int _reliefTroopsId;

    /// <summary>The group of monsters.</summary>
    [SourceKey("formation")] public int _monsterId;

    /// <summary>0: joins from the start.</summary>
    [SourceKey("type")] public int _type;

    [SourceKey("time")] public int _time;
    [SourceKey("location")] public int _location;
    [SourceKey("talkId")] public int _talkId;
    [SourceKey("camp")] public int _camp;
}
