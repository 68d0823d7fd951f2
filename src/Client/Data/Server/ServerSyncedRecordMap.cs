namespace GameHost;

/// <summary>Records by id, in dictionary order: a new record reuses the position of a removed one.</summary>
public sealed class ServerSyncedRecordMap<T>(Func<T, int> idOf) : ServerSyncedRecords<T> where T : class, new()
{
    public Dictionary<int, T> Records { get; set; } = [];

    /// <summary>Whether a record stays when another one with the same id is added. By default, the new record replaces it.</summary>
    public bool KeepsExisting { get; init; }

    public T? ById(int id) => Records.GetValueOrDefault(id);

    /// <summary>Returns the record at an index in the dictionary's order, counted from 0; null if the index is out of range.</summary>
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
