using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Records of one type synchronised with the server, which sends complete lists and individual changes.</summary>
public abstract class ServerSyncedRecords<T> where T : class, new()
{
    private enum RecordChangeKind
    {
        Add = 1,
        Remove = 2,
        Update = 3,
    }

    /// <summary>Reads an item into a record. The last argument tells whether the record is new.</summary>
    public Action<T, IRecordFieldSource, bool> Read { get; init; } = static (record, item, _) => RecordReader<T>.Read(record, item);

    /// <summary>Replaces all records with those of a list. Does nothing if the node is not an array.</summary>
    public void Replace(JsonNode? list)
    {
        if (list is not JsonArray)
            return;
        Clear();
        AddAll(list);
    }

    /// <summary>Adds the records of a list. Does nothing if the node is not an array.</summary>
    public void AddAll(JsonNode? list)
    {
        foreach (var item in (list as JsonArray ?? []).OfType<JsonNode>())
            Add(CreateRecord(new JsonRecordFieldSource(item.AsObject())));
    }

    /// <summary>Applies the addition, removal or update of the item stored under <paramref name="itemKey"/> in a message.</summary>
    public void Apply(JsonObject message, string itemKey)
    {
        var kind = (RecordChangeKind)message["type"].Int();
        if (!Enum.IsDefined(kind))
            return;
        var item = new JsonRecordFieldSource(message.Required<JsonObject>(itemKey));
        if (kind == RecordChangeKind.Add)
        {
            Add(CreateRecord(item));
            return;
        }
        if (item.Text("id") is not { } id || Find(FieldValueParser.Int(id)) is not { } held)
            return;
        if (kind == RecordChangeKind.Remove)
            Remove(held);
        else
            Read(held, item, false);
    }

    private T CreateRecord(IRecordFieldSource item)
    {
        var record = new T();
        Read(record, item, true);
        return record;
    }

    protected abstract T? Find(int id);

    protected abstract void Clear();

    protected abstract void Add(T record);

    protected abstract void Remove(T record);
}
