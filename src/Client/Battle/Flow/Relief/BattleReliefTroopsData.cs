namespace GameHost;

/// <summary>A row of a relief configuration: which monster group helps which camp, and when.</summary>
public sealed class BattleReliefTroopsData
{
    [SourceKey("reliefTroopsId")] public int _reliefTroopsId;

    /// <summary>Id of the monster group.</summary>
    [SourceKey("formation")] public int _monsterId;

    /// <summary>0 if the group joins at the start of the battle.</summary>
    [SourceKey("type")] public int _type;

    [SourceKey("time")] public int _time;
    [SourceKey("location")] public int _location;
    [SourceKey("talkId")] public int _talkId;
    [SourceKey("camp")] public int _camp;
}
