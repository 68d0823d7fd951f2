namespace GameHost;

/// <summary>A time trial: its monsters appear when it starts, and must all be beaten before the time is up.</summary>
public abstract class DungeonTimeTrialConfig
{
    public int id;
    public int giftId;

    /// <summary>In seconds.</summary>
    public int duration;

    public int energyCost;

    /// <summary>Node ids of its monsters, separated by commas.</summary>
    public string? nodeIds;

    public List<int> listNodeId = [];

    public void Trans() => listNodeId.AddRange(CommaSeparatedListParser.Ints(nodeIds));
}
