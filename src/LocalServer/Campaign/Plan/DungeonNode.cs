using System.Numerics;

namespace Floors;

internal enum DungeonNodeKind
{
    // Battles. A brute talks first, and stays until a duty removes it. An altar summons a boss.
    Monster, Boss, Brute, Altar,

    // Picked up. A hoard is a large box; a purse appears only after its "RequiredNode" is done.
    Box, Hoard, Gem, Purse,

    // Visited. Taking a mine or a statue also collects the piles and offerings whose "RequiredNode" it is.
    Person, Temple, Mine, Statue, Pile, Offering,

    // Blesses the army for a battle; grants wishes; asks a riddle.
    Shrine, Well, Font,

    // Start a timed run.
    Jail, Airship,

    // Lead to the next floor, to the previous one, and home.
    GateUp, GateDown, Portal,
}

/// <summary>Something on a floor that the army can walk up to. Texts are pairs: English and Chinese.</summary>
internal sealed class DungeonNode
{
    /// <summary>Unique across all floors.</summary>
    public int Id { get; set; }

    public DungeonNodeKind Kind { get; set; }

    public Vector2 At { get; set; }

    /// <summary>Clockwise rotation of the node's model in degrees; at 180 it faces the camera.</summary>
    public int Rotation { get; set; } = 180;

    /// <summary>
    /// Radius around the node that the army cannot enter. A monster with a larger radius than the default can block a path.
    /// </summary>
    public float Radius { get => field > 0f ? field : IsGift ? 0f : IsFigure ? 1.4f : 3.4f; set; }

    /// <summary>Scale of the model.</summary>
    public float Size { get => field > 0f ? field : Kind == DungeonNodeKind.Hoard ? 1f : IsFigure ? 1.5f : 1.25f; set; }

    /// <summary>Name of the node's model, a figure in the resource folder "Monster".</summary>
    public string? Figure { get; set; }

    /// <summary>Name of the model that replaces <see cref="Figure"/> when a duty that changes this node is finished.</summary>
    public string? ChangedFigure { get; set; }

    /// <summary>A building without a name is called after its kind.</summary>
    public string[]? Name { get; set; }

    public string[]? Speech { get; set; }

    /// <summary>Id of the node that the player must complete before this one is available; 0 for none.</summary>
    public int RequiredNode { get; set; }

    /// <summary>
    /// Ids of the monsters that block every path from the floor's start to this node, in the order of the path. The content builder finds
    /// them, for the scripts.
    /// </summary>
    public int[] Guards { get; set; } = [];

    /// <summary>Name of an encounter in "lua/Campaign/Encounters.lua".</summary>
    public string? Battle { get; set; }

    /// <summary>Coins in the reward, which is paid when the node is first completed.</summary>
    public int Coins { get; set; }

    public int Gold { get; set; }

    /// <summary>
    /// How often the player can repeat the victory over this monster without a fight. Each repetition pays the reward again.
    /// </summary>
    public int Sweeps { get; set; }

    /// <summary>
    /// What a hoard contains: "coins", "food", "wood", "crystal", "moon" or "sun". Decides the effect that is shown when it is opened.
    /// </summary>
    public string? Loot { get; set; }

    /// <summary>
    /// Ids of the monsters that the player must beat within <see cref="TimeLimit"/> after starting the timed run of this jail or airship.
    /// </summary>
    public int[] Monsters { get; set; } = [];

    public int TimeLimit { get; set; }

    /// <summary>The answers that a riddle offers. Each is an array with the text in every language.</summary>
    public string[][] Answers { get; set; } = [];

    /// <summary>Number of the riddle's right answer in <see cref="Answers"/>, counted from 1.</summary>
    public int CorrectAnswer { get; set; }

    internal IEnumerable<string> Figures => new[] { Figure, ChangedFigure }.OfType<string>();

    internal bool IsFought => Kind <= DungeonNodeKind.Altar;

    internal bool IsFigure => Kind is DungeonNodeKind.Monster or DungeonNodeKind.Boss or DungeonNodeKind.Brute or DungeonNodeKind.Person;

    internal bool IsGift =>
        Kind is (>= DungeonNodeKind.Box and <= DungeonNodeKind.Purse) or DungeonNodeKind.Pile or DungeonNodeKind.Offering;

    /// <summary>Position at which the army appears when it arrives through this gate.</summary>
    internal Vector2 ArrivalPosition => At + Engine.RotationMath.GroundDirection(Rotation) * (Radius + 4f);
}
