namespace GameHost;

/// <summary>A formation: lines of slots, each for a group of soldiers.</summary>
public sealed class EmbattleStruct
{
    [SourceKey("eid")] public int _eid;
    [SourceKey("count", Required = true)] public int _count;
    [SourceKey("maxCount", Required = true)] public int _maxCount; // slots
    [SourceKey("row", Required = true)] public int _row; // centres the formation from side to side
    [SourceKey("col", Required = true)] public int _col; // slots per line; also centres the formation from back to front
    [SourceKey("space", Required = true)] public float _space;
    public List<int> _valueList = [];
}
