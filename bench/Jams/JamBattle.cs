using Engine;

namespace Bench;

/// <summary>How the corps of an army are assigned to their slots.</summary>
internal enum LineUpOrder
{
    /// <summary>Ranged corps fill the ranks from the back, as in the armies of the game's monsters.</summary>
    Usual,

    /// <summary>Sorted by army kind, from the front.</summary>
    Sorted,

    /// <summary>In random slots, like a player who ignores the order.</summary>
    Random,
}

/// <summary>One of the battles in which jams are counted. Its number determines everything about it.</summary>
internal sealed class JamBattle(int number)
{
    /// <summary>Number of <see cref="LineUpOrder"/> values, which alternate from battle to battle.</summary>
    public const int LineUpOrders = 3;

    private const int MinTroops = 4;
    private const int FirstRangedKind = 4; // shooters; casters follow

    private static readonly string[] Fields = ["meadow", "ruins", "pass", "embers"];

    /// <summary>The slots of the line-up from front to back, each rank from its middle.</summary>
    private static readonly int[] SlotOrder = [2, 3, 1, 4, 6, 7, 5, 8, 10, 11, 9, 12];

    private readonly Random random = new(number);

    public int Number => number;

    public LineUpOrder LineUp { get; } = (LineUpOrder)(number % LineUpOrders);

    public string Field { get; } = Fields[number / LineUpOrders % Fields.Length];

    /// <summary>The battle as a Lua table.</summary>
    /// <param name="corps">The army kind of each corps.</param>
    public string Definition(IReadOnlyDictionary<int, int> corps) =>
        $"{{ own = {{ {Army(corps)} }}, enemy = {{ {Army(corps)} }}, field = '{Field}', seconds = 0 }}";

    private string Army(IReadOnlyDictionary<int, int> corps)
    {
        int[] chosen = [.. random.GetItems([.. corps.Keys], random.Next(MinTroops, SlotOrder.Length + 1)).OrderBy(id => corps[id])];
        return string.Join(", ", chosen.Zip(SlotsFor(chosen, corps), (id, slot) => $"[{slot}] = {id}"));
    }

    private int[] Shuffled()
    {
        int[] slots = [.. SlotOrder];
        random.Shuffle(slots);
        return slots;
    }

    private IEnumerable<int> SlotsFor(int[] chosen, IReadOnlyDictionary<int, int> corps)
    {
        if (LineUp == LineUpOrder.Sorted)
            return SlotOrder;
        if (LineUp == LineUpOrder.Random)
            return Shuffled();
        var atFront = chosen.Count(id => corps[id] < FirstRangedKind);
        return SlotOrder.Take(atFront).Concat(SlotOrder.Reverse());
    }
}
