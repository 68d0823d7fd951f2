namespace GameHost;

/// <summary>Compares slots of a formation. Slots are numbered from 1, row by row.</summary>
public static class FormationGeometry
{
    private const int SlotsPerRow = 4;

    /// <summary>Casters behind this row do not reach the slots in front of and behind them.</summary>
    private const int LastNeighbourRow = 4;

    public static bool IsSameRow(int casterSlot, int slot) => Row(casterSlot) == Row(slot);

    public static bool IsSameColumn(int casterSlot, int slot) => Column(casterSlot) == Column(slot) && Column(slot) >= 0;

    /// <summary>True for the caster's own slot, and for those to its left and right, in front of it and behind it.</summary>
    public static bool IsAdjacent(int casterSlot, int slot) =>
        IsSameRow(casterSlot, slot)
            ? Math.Abs(Column(casterSlot) - Column(slot)) <= 1
            : Math.Abs(casterSlot - slot) == SlotsPerRow && Row(casterSlot) <= LastNeighbourRow;

    /// <summary>Tests whether a slot is in the caster's row or column, or adjacent, depending on the scope.</summary>
    public static bool IsInShape(ScopeType shape, int casterSlot, int slot) => shape switch
    {
        ScopeType.HorizontalEmbattle => IsSameRow(casterSlot, slot),
        ScopeType.VerticalEmbattle => IsSameColumn(casterSlot, slot),
        _ => IsAdjacent(casterSlot, slot),
    };

    private static int Row(int slot) => (slot - 1) / SlotsPerRow;

    private static int Column(int slot) => (slot - 1) % SlotsPerRow;
}
