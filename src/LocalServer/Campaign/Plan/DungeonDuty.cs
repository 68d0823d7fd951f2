namespace Floors;

internal enum DungeonNodeRemovalStyle { Plain, Running, Sparkling, Changed }

/// <summary>A task on a floor. It refers to nodes of that floor by their ids.</summary>
internal sealed class DungeonDuty
{
    public enum Kinds { Main, Theme, Normal, Branch, Secret, Chapter, Daily, Hidden }

    public int Id { get; set; }

    /// <summary>A daily duty can be repeated each day.</summary>
    public Kinds Kind { get; set; }

    public string[] Name { get; set; } = [];

    /// <summary>The duty that must be finished first.</summary>
    public int RequiredDuty { get; set; }

    /// <summary>The person who gives the duty, and the text for it. Without a giver, the duty starts automatically.</summary>
    public int Giver { get; set; }

    /// <inheritdoc cref="Giver"/>
    public string[]? OfferText { get; set; }

    /// <summary>The person who pays the reward, and the text for it. Without a taker, the duty ends automatically.</summary>
    public int Rewarder { get; set; }

    /// <inheritdoc cref="Rewarder"/>
    public string[]? RewardText { get; set; }

    /// <summary>Up to seven nodes that must be done.</summary>
    public int[] Goals { get; set; } = [];

    /// <summary>Nodes that exist only while the duty is in progress.</summary>
    public int[] TemporaryNodes { get; set; } = [];

    /// <summary>Nodes that leave when the duty is finished, and how. Those with "Changed" stay in their changed form.</summary>
    public int[] RemovedNodes { get; set; } = [];

    /// <inheritdoc cref="RemovedNodes"/>
    public DungeonNodeRemovalStyle RemovalStyle { get; set; }

    public int Coins { get; set; }

    public int Gold { get; set; }
}
