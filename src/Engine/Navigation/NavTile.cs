namespace Engine;

/// <summary>A square tile of the navigation mesh. Obstacles can be cut out and removed again tile by tile.</summary>
internal sealed class NavTile(NavBounds bounds, List<NavRect> whole)
{
    public const float CellSize = 0.5f;
    public const int CellsPerSide = 64;
    public const float Size = CellSize * CellsPerSide;

    private readonly NavBounds bounds = bounds;

    /// <summary>The walkable rectangles, without the areas that obstacles block.</summary>
    public List<NavRect> Rects { get; private set; } = [];

    public void Carve(List<NavCutout> cutouts)
    {
        Rects = [.. whole];
        foreach (var cutout in cutouts)
            if (cutout.Bounds.Overlaps(bounds))
                Subtract(cutout);
    }

    /// <summary>
    /// Connects the rectangles of this tile to adjacent ones of another tile.
    /// Given the tile itself, it connects its own rectangles to each other.
    /// </summary>
    public void LinkTo(NavTile other)
    {
        foreach (var rect in Rects)
        {
            if (!rect.Bounds.Touches(other.bounds))
                continue;
            foreach (var neighbour in other.Rects)
                if (rect.Bounds.Touches(neighbour.Bounds) && rect != neighbour)
                    rect.LinkTo(neighbour);
        }
    }

    private void Subtract(NavCutout cutout)
    {
        foreach (var part in cutout.Parts)
        {
            for (var i = Rects.Count - 1; i >= 0; i--)
            {
                var rect = Rects[i];
                if (!rect.Bounds.Overlaps(part) || !cutout.Intersects(rect))
                    continue;
                Rects.RemoveAt(i);
                Rects.AddRange(rect.Bounds.Subtract(part).Select(rest => new NavRect(rest, rect.Plane, rect.Area)));
            }
        }
    }
}
