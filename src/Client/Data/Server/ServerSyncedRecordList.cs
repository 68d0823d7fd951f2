namespace GameHost;

/// <summary>Records in the order received. If several have the same id, queries return the first.</summary>
public sealed class ServerSyncedRecordList<T>(Func<T, int> idOf) : ServerSyncedRecords<T> where T : class, new()
{
    public List<T> Records { get; } = [];

    public T? ById(int id) => Records.Find(r => idOf(r) == id);

    protected override T? Find(int id) => ById(id);

    protected override void Clear() => Records.Clear();

    protected override void Add(T record) => Records.Add(record);

    protected override void Remove(T record) => Records.Remove(record);
}
