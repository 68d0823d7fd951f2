namespace GameHost;

/// <summary>Records by id, in the map's own order: a freed place is taken by the next record that comes.</summary>
public sealed class ServerRecordMap<T>(Func<T, int> idOf) : ServerRecords<T> where T : class, new()
{
    public Dictionary<int, T> Records { get; set; } = [];

    /// <summary>What an added record does to one of the same id: takes its place, or is dropped.</summary>
    public bool KeepsExisting { get; init; }

    public T? ById(int id) => Records.GetValueOrDefault(id);

    /// <summary>The record at a position in the map's order, from 0; null outside.</summary>
    public T? ByIndex(int index) => index < 0 || index >= Records.Count ? null : Records.Values.ElementAt(index);

    protected override T? Find(int id) => ById(id);

    protected override void Clear() => Records.Clear();

    protected override void Add(T record)
    {
        if (!KeepsExisting || !Records.ContainsKey(idOf(record)))
            Records[idOf(record)] = record;
    }

    protected override void Remove(T record) => Records.Remove(idOf(record));
}
