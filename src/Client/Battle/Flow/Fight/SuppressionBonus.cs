namespace GameHost;

/// <summary>How many percent more a camp deals and less it takes for being the stronger. Values below 0 do nothing.</summary>
public readonly record struct SuppressionBonus(float Addition, float Reduction)
{
    internal static SuppressionBonus NotBelowZero(float addition, float reduction) => new(Math.Max(0f, addition), Math.Max(0f, reduction));

    /// <summary>Where the other camp has an advantage already, this one is spent against it first, and the camp gets the rest.</summary>
    internal void AddTo(Dictionary<int, SuppressionBonus> table, int camp)
    {
        if (!table.TryGetValue(CampIds.Other(camp), out var other))
        {
            var before = table.GetValueOrDefault(camp);
            table[camp] = new SuppressionBonus(before.Addition + Addition, before.Reduction + Reduction);
            return;
        }
        var (spentAddition, spentReduction) = (Spent(Addition, other.Reduction), Spent(Reduction, other.Addition));
        table[camp] = new SuppressionBonus(Addition - spentAddition, Reduction - spentReduction);
        table[CampIds.Other(camp)] = new SuppressionBonus(other.Addition - spentReduction, other.Reduction - spentAddition);
    }

    private static float Spent(float value, float against) => against > 0f ? Math.Min(value, against) : 0f;
}
