namespace GameHost;

/// <summary>Compares slots of a formation. Slots are numbered from 1, row by row.</summary>
public static class FormationAdjacency
{
    private const int SlotsPerRow = 4;

    /// <summary>Last row in which a caster also reaches the slots in front of it and behind it.</summary>
    private const int LastNeighbourRow = 4;

    public static bool IsSameRow(int casterSlot, int slot) => Row(casterSlot) == Row(slot);

    public static bool IsSameColumn(int casterSlot, int slot) => Column(casterSlot) == Column(slot) && Column(slot) >= 0;

    /// <summary>Whether a slot is the caster's own, or next to it on the left or right, in front or behind.</summary>
    public static bool IsAdjacent(int casterSlot, int slot) =>
        IsSameRow(casterSlot, slot)
            ? Math.Abs(Column(casterSlot) - Column(slot)) <= 1
            : Math.Abs(casterSlot - slot) == SlotsPerRow && Row(casterSlot) <= LastNeighbourRow;

    /// <summary>Whether a slot is in the caster's row, in its column, or adjacent to it, depending on the shape.</summary>
    public static bool IsInShape(ScopeType shape, int casterSlot, int slot) => shape switch
    {
        ScopeType.HorizontalEmbattle => IsSameRow(casterSlot, slot),
        ScopeType.VerticalEmbattle => IsSameColumn(casterSlot, slot),
        _ => IsAdjacent(casterSlot, slot),
    };

    private static int Row(int slot) => (slot - 1) / SlotsPerRow;

    private static int Column(int slot) => (slot - 1) % SlotsPerRow;
}
