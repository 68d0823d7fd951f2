namespace GameHost;

/// <summary>One row of the relief configuration: which group of monsters helps whom, and when.</summary>
public sealed class BattleReliefTroopsData
{
    [Key("reliefTroopsId")] public int _reliefTroopsId;

    /// <summary>The group of monsters.</summary>
    [Key("formation")] public int _monsterId;

    /// <summary>0: joins from the start.</summary>
    [Key("type")] public int _type;

    [Key("time")] public int _time;
    [Key("location")] public int _location;
    [Key("talkId")] public int _talkId;
    [Key("camp")] public int _camp;
}
