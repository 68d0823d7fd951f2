/*
 * Keeps the player's events by id in a map that two server messages feed: one brings a list, the
 * other a change to an event. For each record the map calls ReadEvent, which fills the keyed
 * fields and then the parameter list.
 */
namespace GameHost;

/// <summary>The player's timed events.</summary>
public sealed class EventDataManager : Manager
{
    private readonly ServerSyncedRecordMap<EventDatas> events = new(e => e.eventId) { Read = ReadEvent };

    public Dictionary<int, EventDatas> getAllEventDatas() => events.Records;

    public int getAllEventDatasCount(int nId) => events.Records.Count;

    public EventDatas? getEventDatasById(int nId) => events.ById(nId);

    public EventDatas? getEventDatasByIndex(int nIndex) => events.ByIndex(nIndex);

    protected override void OnCreate()
    {
        ServerMessageSubscriptions.Listen(ServerMessageIds.Events, data => events.AddAll(data["events"]));
        ServerMessageSubscriptions.Listen(ServerMessageIds.EventChanged, data => events.Apply(data, "event"));
        Owner.SurvivesSceneLoads = true;
    }

    private static void ReadEvent(EventDatas data, IRecordFieldSource item, bool isNew)
    {
        RecordReader<EventDatas>.Read(data, item);
        // Without a parameter list in the message, the earlier parameters stay.
        if (item.Text("paramsList") is null)
            return;
        data.pEventParams.Clear();
        // The first index without a value ends the loop: three parameters are read at 0, 1 and 2,
        // and index 3 gives null.
        for (var i = 0; item.Text("paramsList", i) is { } text; i++)
            data.pEventParams.Add(FieldValueParser.Int(text));
    }
}
