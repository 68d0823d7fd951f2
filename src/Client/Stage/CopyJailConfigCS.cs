namespace GameHost;

/// <summary>A run against time from a jail node. Built by the scripts.</summary>
public sealed class CopyJailConfigCS
{
    public int id;
    public int giftId;

    /// <summary>Seconds from its start.</summary>
    public int duration;

    public int energyCost;

    /// <summary>Its monsters, separated by commas.</summary>
    public string? nodeIds;

    public int copyId;
    public int guideId;
    public List<int> listNodeId = [];

    public void Trans() => listNodeId.AddRange(ListText.Ints(nodeIds));
}
