namespace GameHost;

/// <summary>The player's timed events.</summary>
public sealed class EventDataManager : Manager
{
    private readonly ServerMap<EventDatas> events = new(e => e.eventId) { Read = ReadEvent };

    public Dictionary<int, EventDatas> getAllEventDatas() => events.Records;

    public int getAllEventDatasCount(int nId) => events.Records.Count;

    public EventDatas? getEventDatasById(int nId) => events.ById(nId);

    public EventDatas? getEventDatasByIndex(int nIndex) => events.ByIndex(nIndex);

    protected override void OnCreate()
    {
        ServerMessages.Listen(MessageId.Events, data => events.AddAll(data["events"]));
        ServerMessages.Listen(MessageId.EventChanged, data => events.Apply(data, "event"));
        Owner.IsKept = true;
    }

    private static void ReadEvent(EventDatas data, IRecordSource item, bool isNew)
    {
        Fields<EventDatas>.Read(data, item);
        if (item.Text("paramsList") is null)
            return;
        data.pEventParams.Clear();
        for (var i = 0; item.Text("paramsList", i) is { } text; i++)
            data.pEventParams.Add(RecordText.Int(text));
    }
}
