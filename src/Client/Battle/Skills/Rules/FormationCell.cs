namespace GameHost;

/// <summary>How two places of a formation lie to each other. Places count from 1, row by row.</summary>
public static class FormationCell
{
    private const int PlacesInRow = 4;

    /// <summary>Casters behind this row reach nobody before or behind them.</summary>
    private const int LastNeighbourRow = 4;

    public static bool SameRow(int casterPlace, int place) => Row(casterPlace) == Row(place);

    public static bool SameColumn(int casterPlace, int place) => Column(casterPlace) == Column(place) && Column(place) >= 0;

    /// <summary>The caster's own place and the four beside, before and behind it.</summary>
    public static bool Around(int casterPlace, int place) =>
        SameRow(casterPlace, place)
            ? Math.Abs(Column(casterPlace) - Column(place)) <= 1
            : Math.Abs(casterPlace - place) == PlacesInRow && Row(casterPlace) <= LastNeighbourRow;

    /// <summary>By one of the three scopes of a formation.</summary>
    public static bool IsInShape(ScopeType shape, int casterPlace, int place) => shape switch
    {
        ScopeType.HorizontalEmbattle => SameRow(casterPlace, place),
        ScopeType.VerticalEmbattle => SameColumn(casterPlace, place),
        _ => Around(casterPlace, place),
    };

    private static int Row(int place) => (place - 1) / PlacesInRow;

    private static int Column(int place) => (place - 1) % PlacesInRow;
}
