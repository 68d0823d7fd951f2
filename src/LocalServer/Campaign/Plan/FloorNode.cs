using System.Numerics;

namespace Floors;

internal enum FloorNodeKind
{
    // Met in battle. A brute talks first, and stays until a duty sends him away; at an altar a boss is called up.
    Monster, Boss, Brute, Altar,

    // Picked up. A hoard is a great box; a purse lies there only once its "After" is done.
    Box, Hoard, Gem, Purse,

    // Visited. Taking a mine or a statue collects the piles and the offerings that come "After" it.
    Person, Temple, Mine, Statue, Pile, Offering,

    // Blesses the army for a battle; takes wishes; asks a riddle.
    Shrine, Well, Font,

    // Start a run against time.
    Jail, Airship,

    // Lead to the next floor, to the one before, and home.
    GateUp, GateDown, Portal,
}

/// <summary>Something on a floor that the army can walk up to. A text is a pair: English and Chinese.</summary>
internal sealed class FloorNode
{
    /// <summary>No other node of any floor has it.</summary>
    public int Id { get; set; }

    public FloorNodeKind Kind { get; set; }

    public Vector2 At { get; set; }

    /// <summary>Degrees to the right; at 180 it looks at the player.</summary>
    public int Turn { get; set; } = 180;

    /// <summary>The radius that the army cannot enter while it is there. A monster with more than the usual closes a way.</summary>
    public float Room { get => field > 0f ? field : IsGift ? 0f : IsFigure ? 1.4f : 3.4f; set; }

    /// <summary>How much larger than its model it is shown.</summary>
    public float Size { get => field > 0f ? field : Kind == FloorNodeKind.Hoard ? 1f : IsFigure ? 1.5f : 1.25f; set; }

    /// <summary>A figure of the folder "Monster", and the one that a duty changes it into.</summary>
    public string? Figure { get; set; }

    /// <inheritdoc cref="Figure"/>
    public string? Becomes { get; set; }

    /// <summary>A building without one is called after its kind.</summary>
    public string[]? Name { get; set; }

    public string[]? Says { get; set; }

    /// <summary>The node that must be done first.</summary>
    public int After { get; set; }

    /// <summary>One of "lua/Campaign/Encounters.lua".</summary>
    public string? Battle { get; set; }

    // What it gives, once.
    public int Coins { get; set; }

    public int Gold { get; set; }

    /// <summary>A beaten monster stays, and pays so many more times without a fight.</summary>
    public int Sweeps { get; set; }

    /// <summary>What a hoard is full of: coins, food, wood, crystal, moon or sun.</summary>
    public string? Filling { get; set; }

    /// <summary>Of a run: its monsters, which must all be beaten within its <see cref="Seconds"/>.</summary>
    public int[] Monsters { get; set; } = [];

    public int Seconds { get; set; }

    /// <summary>Of a riddle; the right one counts from 1.</summary>
    public string[][] Answers { get; set; } = [];

    /// <inheritdoc cref="Answers"/>
    public int Right { get; set; }

    internal IEnumerable<string> Figures => new[] { Figure, Becomes }.OfType<string>();

    internal bool IsFought => Kind <= FloorNodeKind.Altar;

    internal bool IsFigure => Kind is FloorNodeKind.Monster or FloorNodeKind.Boss or FloorNodeKind.Brute or FloorNodeKind.Person;

    internal bool IsGift => Kind is (>= FloorNodeKind.Box and <= FloorNodeKind.Purse) or FloorNodeKind.Pile or FloorNodeKind.Offering;

    /// <summary>Where an army stands that has come through this gate.</summary>
    internal Vector2 Doorstep =>
        At + new Vector2(MathF.Sin(Turn * Engine.EulerRotation.ToRadians), MathF.Cos(Turn * Engine.EulerRotation.ToRadians)) * (Room + 4f);
}
