using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>
/// Records of one kind that the server keeps in step: it sends the whole list now and then, and single items as they come, go and change.
/// </summary>
public abstract class ServerRecords<T> where T : class, new()
{
    private enum RecordChangeKind
    {
        Add = 1,
        Remove = 2,
        Update = 3,
    }

    /// <summary>Reads an item into a record, which is new or already held.</summary>
    public Action<T, IRecordSource, bool> Read { get; init; } = static (record, item, _) => RecordFieldReader<T>.Read(record, item);

    /// <summary>Takes over the whole list; anything but a list leaves the records as they are.</summary>
    public void Replace(JsonNode? list)
    {
        if (list is not JsonArray)
            return;
        Clear();
        AddAll(list);
    }

    /// <summary>Adds what the list holds to the records; anything but a list adds nothing.</summary>
    public void AddAll(JsonNode? list)
    {
        foreach (var item in (list as JsonArray ?? []).OfType<JsonNode>())
            Add(Make(new JsonRecordSource(item.AsObject())));
    }

    /// <summary>Takes over a change of one item, which the message holds under <paramref name="itemKey"/>.</summary>
    public void Apply(JsonObject message, string itemKey)
    {
        var kind = (RecordChangeKind)message["type"].Int();
        if (!Enum.IsDefined(kind))
            return;
        var item = new JsonRecordSource(message.Required<JsonObject>(itemKey));
        if (kind == RecordChangeKind.Add)
        {
            Add(Make(item));
            return;
        }
        if (item.Text("id") is not { } id || Find(RecordTextParser.Int(id)) is not { } held)
            return;
        if (kind == RecordChangeKind.Remove)
            Remove(held);
        else
            Read(held, item, false);
    }

    private T Make(IRecordSource item)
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
