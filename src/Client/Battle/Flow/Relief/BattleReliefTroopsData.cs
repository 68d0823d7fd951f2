namespace GameHost;

/// <summary>A row of a relief configuration: which monster group helps which camp, and when.</summary>
public sealed class BattleReliefTroopsData
{
    [RecordFieldKey("reliefTroopsId")] public int _reliefTroopsId;

    /// <summary>Id of the monster group.</summary>
    [RecordFieldKey("formation")] public int _monsterId;

    /// <summary>0 if the group joins at the start of the battle.</summary>
    [RecordFieldKey("type")] public int _type;

    [RecordFieldKey("time")] public int _time;
    [RecordFieldKey("location")] public int _location;
    [RecordFieldKey("talkId")] public int _talkId;
    [RecordFieldKey("camp")] public int _camp;
}
