namespace GameHost;

/// <summary>
/// Damage modifiers of a camp, in percent: how much more damage it deals and how much less it takes. Hits ignore a negative value, but it
/// still changes the values that it is added to.
/// </summary>
public readonly record struct CampDamageModifiers(float Addition, float Reduction)
{
    internal static CampDamageModifiers NotBelowZero(float addition, float reduction) =>
        new(Math.Max(0f, addition), Math.Max(0f, reduction));

    /// <summary>
    /// Adds these modifiers to those of <paramref name="camp"/> in a table by camp. If the other camp has modifiers, the two cancel each
    /// other out, the difference remains, and earlier modifiers of <paramref name="camp"/> are replaced.
    /// </summary>
    internal void AddTo(Dictionary<int, CampDamageModifiers> table, int camp)
    {
        if (!table.TryGetValue(CampIds.Other(camp), out var other))
        {
            var before = table.GetValueOrDefault(camp);
            table[camp] = new CampDamageModifiers(before.Addition + Addition, before.Reduction + Reduction);
            return;
        }
        var (spentAddition, spentReduction) = (CancelledPart(Addition, other.Reduction), CancelledPart(Reduction, other.Addition));
        table[camp] = new CampDamageModifiers(Addition - spentAddition, Reduction - spentReduction);
        table[CampIds.Other(camp)] = new CampDamageModifiers(other.Addition - spentReduction, other.Reduction - spentAddition);
    }

    private static float CancelledPart(float value, float against) => against > 0f ? Math.Min(value, against) : 0f;
}
