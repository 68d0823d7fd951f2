using System.Numerics;

namespace Floors;

internal enum FloorNodeKind
{
    // Battles. A brute talks first, and stays until a duty removes it. An altar summons a boss.
    Monster, Boss, Brute, Altar,

    // Picked up. A hoard is a large box; a purse appears only after its "After" is done.
    Box, Hoard, Gem, Purse,

    // Visited. Taking a mine or a statue also collects the piles and offerings whose "After" it is.
    Person, Temple, Mine, Statue, Pile, Offering,

    // Blesses the army for a battle; grants wishes; asks a riddle.
    Shrine, Well, Font,

    // Start a timed run.
    Jail, Airship,

    // Lead to the next floor, to the previous one, and home.
    GateUp, GateDown, Portal,
}

/// <summary>Something on a floor that the army can walk up to. Texts are pairs: English and Chinese.</summary>
internal sealed class FloorNode
{
    /// <summary>Unique across all floors.</summary>
    public int Id { get; set; }

    public FloorNodeKind Kind { get; set; }

    public Vector2 At { get; set; }

    /// <summary>Clockwise rotation in degrees; at 180 the node faces the camera.</summary>
    public int Turn { get; set; } = 180;

    /// <summary>
    /// Radius of the obstacle that the node is for the army. A monster with a larger one than the default can block a path.
    /// </summary>
    public float Room { get => field > 0f ? field : IsGift ? 0f : IsFigure ? 1.4f : 3.4f; set; }

    /// <summary>Scale of the model.</summary>
    public float Size { get => field > 0f ? field : Kind == FloorNodeKind.Hoard ? 1f : IsFigure ? 1.5f : 1.25f; set; }

    /// <summary>Model of the node: a figure from the folder "Monster".</summary>
    public string? Figure { get; set; }

    /// <summary>Model that replaces <see cref="Figure"/> after a duty.</summary>
    public string? Becomes { get; set; }

    /// <summary>A building without a name is called after its kind.</summary>
    public string[]? Name { get; set; }

    public string[]? Says { get; set; }

    /// <summary>Id of the node that must be done before this one is available; 0 for none.</summary>
    public int After { get; set; }

    /// <summary>Name of an encounter in "lua/Campaign/Encounters.lua".</summary>
    public string? Battle { get; set; }

    // The reward for completing the node, paid once.
    public int Coins { get; set; }

    public int Gold { get; set; }

    /// <summary>How often the victory over this monster can be repeated without a fight. Each time pays the reward again.</summary>
    public int Sweeps { get; set; }

    /// <summary>What a hoard contains: coins, food, wood, crystal, moon or sun.</summary>
    public string? Filling { get; set; }

    /// <summary>Ids of the monsters that a jail or airship requires the player to beat within <see cref="Seconds"/>.</summary>
    public int[] Monsters { get; set; } = [];

    public int Seconds { get; set; }

    /// <summary>The answers that a riddle offers, each as a text per language.</summary>
    public string[][] Answers { get; set; } = [];

    /// <summary>Number of the riddle's right answer, starting at 1.</summary>
    public int Right { get; set; }

    internal IEnumerable<string> Figures => new[] { Figure, Becomes }.OfType<string>();

    internal bool IsFought => Kind <= FloorNodeKind.Altar;

    internal bool IsFigure => Kind is FloorNodeKind.Monster or FloorNodeKind.Boss or FloorNodeKind.Brute or FloorNodeKind.Person;

    internal bool IsGift => Kind is (>= FloorNodeKind.Box and <= FloorNodeKind.Purse) or FloorNodeKind.Pile or FloorNodeKind.Offering;

    /// <summary>Where the army stands after it has come through this gate.</summary>
    internal Vector2 ArrivalPosition =>
        At + new Vector2(MathF.Sin(Turn * Engine.RotationMath.ToRadians), MathF.Cos(Turn * Engine.RotationMath.ToRadians)) * (Room + 4f);
}
