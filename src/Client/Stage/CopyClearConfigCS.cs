namespace GameHost;

/// <summary>A run against time over a whole floor. Built by the scripts.</summary>
public sealed class CopyClearConfigCS
{
    public int id;
    public int giftId;

    /// <summary>Seconds from its start.</summary>
    public int duration;

    public int energyCost;

    /// <summary>Its monsters, separated by commas.</summary>
    public string? nodeIds;

    public List<int> listNodeId = [];

    public void Trans() => listNodeId.AddRange(ListText.Ints(nodeIds));
}
