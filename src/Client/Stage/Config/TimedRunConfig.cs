namespace GameHost;

/// <summary>A run against time: monsters that appear when it starts, and must all be beaten before it is over.</summary>
public abstract class TimedRunConfig
{
    public int id;
    public int giftId;

    /// <summary>Seconds from its start.</summary>
    public int duration;

    public int energyCost;

    /// <summary>Its monsters, separated by commas.</summary>
    public string? nodeIds;

    public List<int> listNodeId = [];

    public void Trans() => listNodeId.AddRange(ListTextParser.Ints(nodeIds));
}
