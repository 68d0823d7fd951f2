namespace GameHost;

/// <summary>Compares slots of a formation. Slots are numbered from 1, row by row.</summary>
public static class FormationAdjacency
{
    private const int SlotsPerRow = 4;

    /// <summary>Last formation row, counted from 0, for whose soldiers the slots in front and behind count as adjacent.</summary>
    private const int LastNeighbourRow = 4;

    public static bool IsSameRow(int casterSlot, int slot) => Row(casterSlot) == Row(slot);

    public static bool IsSameColumn(int casterSlot, int slot) => Column(casterSlot) == Column(slot) && Column(slot) >= 0;

    /// <summary>Whether a slot is the caster's own or directly next to it: to the left, to the right, in front or behind.</summary>
    public static bool IsAdjacent(int casterSlot, int slot) =>
        IsSameRow(casterSlot, slot)
            ? Math.Abs(Column(casterSlot) - Column(slot)) <= 1
            : Math.Abs(casterSlot - slot) == SlotsPerRow && Row(casterSlot) <= LastNeighbourRow;

    /// <summary>
    /// Whether a slot is in the caster's row, in the caster's column, or adjacent to the caster's slot. The shape determines which of them
    /// is tested.
    /// </summary>
    public static bool IsInShape(ScopeType shape, int casterSlot, int slot) => shape switch
    {
        ScopeType.HorizontalEmbattle => IsSameRow(casterSlot, slot),
        ScopeType.VerticalEmbattle => IsSameColumn(casterSlot, slot),
        _ => IsAdjacent(casterSlot, slot),
    };

    private static int Row(int slot) => (slot - 1) / SlotsPerRow;

    private static int Column(int slot) => (slot - 1) % SlotsPerRow;
}
