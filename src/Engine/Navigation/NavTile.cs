namespace Engine;

/// <summary>A square of the land. Obstacles are cut out of it, and filled again, without a look at the rest.</summary>
internal sealed class NavTile(GroundRect bounds, List<NavRect> whole)
{
    public const float CellSize = 0.5f;
    public const int CellsPerSide = 64;
    public const float Size = CellSize * CellsPerSide;

    private readonly GroundRect bounds = bounds;

    /// <summary>The ground as it is now, without what obstacles take.</summary>
    public List<NavRect> Patches { get; private set; } = [];

    public void Carve(List<NavCutout> cutouts)
    {
        Patches = [.. whole];
        foreach (var cutout in cutouts)
            if (cutout.Bounds.Overlaps(bounds))
                Subtract(cutout);
    }

    /// <summary>Opens the ways from here into another tile, or from patch to patch of this one.</summary>
    public void LinkTo(NavTile other)
    {
        foreach (var rect in Patches)
        {
            if (!rect.Bounds.Touches(other.bounds))
                continue;
            foreach (var neighbour in other.Patches)
                if (rect.Bounds.Touches(neighbour.Bounds) && rect != neighbour)
                    rect.LinkTo(neighbour);
        }
    }

    private void Subtract(NavCutout cutout)
    {
        foreach (var part in cutout.Parts)
        {
            for (var i = Patches.Count - 1; i >= 0; i--)
            {
                var rect = Patches[i];
                if (!rect.Bounds.Overlaps(part) || !cutout.Intersects(rect))
                    continue;
                Patches.RemoveAt(i);
                Patches.AddRange(rect.Bounds.Subtract(part).Select(rest => new NavRect(rest, rect.Plane, rect.Area)));
            }
        }
    }
}
