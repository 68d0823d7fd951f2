using Engine;

namespace Bench;

/// <summary>How the corps of an army have found their places.</summary>
internal enum LineUpOrder
{
    /// <summary>Those who shoot or cast fill the ranks from behind, as the game's monsters do.</summary>
    Usual,

    /// <summary>By army kind, from the front.</summary>
    Sorted,

    /// <summary>As a player may put them who does not think of it.</summary>
    Random,
}

/// <summary>One of the battles in which jams are counted. All of it follows from its number.</summary>
internal sealed class JamBattle(int number)
{
    /// <summary>They take turns.</summary>
    public const int LineUpOrders = 3;

    private const int MinTroops = 4;
    private const int FirstWhoStandBack = 4; // shooters, and after them casters

    private static readonly string[] Fields = ["meadow", "ruins", "pass", "embers"];

    /// <summary>From the front to the back, each rank from its middle.</summary>
    private static readonly int[] SlotOrder = [2, 3, 1, 4, 6, 7, 5, 8, 10, 11, 9, 12];

    private readonly Random random = new(number);

    public int Number => number;

    public LineUpOrder LineUp { get; } = (LineUpOrder)(number % LineUpOrders);

    public string Field { get; } = Fields[number / LineUpOrders % Fields.Length];

    /// <summary>As the scripts write a battle.</summary>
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
        var atFront = chosen.Count(id => corps[id] < FirstWhoStandBack);
        return SlotOrder.Take(atFront).Concat(SlotOrder.Reverse());
    }
}
