namespace GameHost;

/// <summary>Records in the order received. If several have the same id, queries return the first.</summary>
public sealed class ServerRecordList<T>(Func<T, int> idOf) : SyncedRecords<T> where T : class, new()
{
    public List<T> Records { get; } = [];

    public T? ById(int id) => Records.Find(r => idOf(r) == id);

    protected override T? Find(int id) => ById(id);

    protected override void Clear() => Records.Clear();

    protected override void Add(T record) => Records.Add(record);

    protected override void Remove(T record) => Records.Remove(record);
}
