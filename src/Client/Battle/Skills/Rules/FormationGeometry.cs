namespace GameHost;

/// <summary>How two places of a formation lie to each other. Places count from 1, row by row.</summary>
public static class FormationGeometry
{
    private const int SlotsPerRow = 4;

    /// <summary>Casters behind this row reach nobody before or behind them.</summary>
    private const int LastNeighbourRow = 4;

    public static bool IsSameRow(int casterSlot, int slot) => Row(casterSlot) == Row(slot);

    public static bool IsSameColumn(int casterSlot, int slot) => Column(casterSlot) == Column(slot) && Column(slot) >= 0;

    /// <summary>The caster's own place and the four beside, before and behind it.</summary>
    public static bool IsAdjacent(int casterSlot, int slot) =>
        IsSameRow(casterSlot, slot)
            ? Math.Abs(Column(casterSlot) - Column(slot)) <= 1
            : Math.Abs(casterSlot - slot) == SlotsPerRow && Row(casterSlot) <= LastNeighbourRow;

    /// <summary>By one of the three scopes of a formation.</summary>
    public static bool IsInShape(ScopeType shape, int casterSlot, int slot) => shape switch
    {
        ScopeType.HorizontalEmbattle => IsSameRow(casterSlot, slot),
        ScopeType.VerticalEmbattle => IsSameColumn(casterSlot, slot),
        _ => IsAdjacent(casterSlot, slot),
    };

    private static int Row(int slot) => (slot - 1) / SlotsPerRow;

    private static int Column(int slot) => (slot - 1) % SlotsPerRow;
}
