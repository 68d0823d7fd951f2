namespace Floors;

/// <summary>Something that the player is asked to do on a floor. It names nodes of that floor by their ids.</summary>
internal sealed class FloorDuty
{
    public enum Kinds { Main, Theme, Normal, Branch, Secret, Chapter, Daily, Hidden }

    public enum LeaveMode { Plain, Running, Sparkling, Changed }

    public int Id { get; set; }

    /// <summary>A daily one can be done again each day.</summary>
    public Kinds Kind { get; set; }

    public string[] Name { get; set; } = [];

    /// <summary>The duty that must be finished first.</summary>
    public int After { get; set; }

    /// <summary>Who asks for it, and with which words; without one it begins by itself.</summary>
    public int Giver { get; set; }

    /// <inheritdoc cref="Giver"/>
    public string[]? Asks { get; set; }

    /// <summary>Who pays for it, and with which words; without one it ends by itself.</summary>
    public int Taker { get; set; }

    /// <inheritdoc cref="Taker"/>
    public string[]? Thanks { get; set; }

    /// <summary>Up to seven nodes that must be done.</summary>
    public int[] Goals { get; set; } = [];

    /// <summary>Nodes that are there only while it is under way.</summary>
    public int[] Shows { get; set; } = [];

    /// <summary>Nodes that leave when it is finished, and how. Those that are changed stay, as what they become.</summary>
    public int[] Leave { get; set; } = [];

    /// <inheritdoc cref="Leave"/>
    public LeaveMode Leaving { get; set; }

    public int Coins { get; set; }

    public int Gold { get; set; }
}
