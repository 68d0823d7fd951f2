namespace GameHost;

/// <summary>A formation: rows of slots, each with the mark of the group of soldiers that stands there.</summary>
public sealed class EmbattleStruct
{
    [SourceKey("eid")] public int _eid;
    [SourceKey("count", Required = true)] public int _count;
    [SourceKey("maxCount", Required = true)] public int _maxCount; // slots
    [SourceKey("row", Required = true)] public int _row; // slots from side to side, by which the formation is centred
    [SourceKey("col", Required = true)] public int _col; // slots of a line, and lines from back to front
    [SourceKey("space", Required = true)] public float _space;
    public List<int> _valueList = [];
}
