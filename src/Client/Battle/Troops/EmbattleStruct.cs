namespace GameHost;

/// <summary>A formation: lines of slots, each for a group of soldiers.</summary>
public sealed class EmbattleStruct
{
    [RecordFieldKey("eid")] public int _eid;
    [RecordFieldKey("count", Required = true)] public int _count;
    [RecordFieldKey("maxCount", Required = true)] public int _maxCount; // slots
    [RecordFieldKey("row", Required = true)] public int _row; // centres the formation from side to side
    [RecordFieldKey("col", Required = true)] public int _col; // slots per line; also centres the formation from back to front
    [RecordFieldKey("space", Required = true)] public float _space;
    public List<int> _valueList = [];
}
