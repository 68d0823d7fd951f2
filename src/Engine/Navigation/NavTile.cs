namespace Engine;

/// <summary>A square of the land. Obstacles are cut out of it, and filled again, without a look at the rest.</summary>
internal sealed class NavTile(GroundRect bounds, List<NavPatch> whole)
{
    public const float CellSize = 0.5f;
    public const int CellsPerSide = 64;
    public const float Size = CellSize * CellsPerSide;

    private readonly GroundRect bounds = bounds;

    /// <summary>The ground as it is now, without what obstacles take.</summary>
    public List<NavPatch> Patches { get; private set; } = [];

    public void Carve(List<NavHole> holes)
    {
        Patches = [.. whole];
        foreach (var hole in holes)
            if (hole.Bounds.Overlaps(bounds))
                Cut(hole);
    }

    /// <summary>Opens the ways from here into another tile, or from patch to patch of this one.</summary>
    public void LinkTo(NavTile other)
    {
        foreach (var patch in Patches)
        {
            if (!patch.Bounds.Touches(other.bounds))
                continue;
            foreach (var neighbour in other.Patches)
                if (patch.Bounds.Touches(neighbour.Bounds) && patch != neighbour)
                    patch.LinkTo(neighbour);
        }
    }

    private void Cut(NavHole hole)
    {
        foreach (var part in hole.Parts)
        {
            for (var i = Patches.Count - 1; i >= 0; i--)
            {
                var patch = Patches[i];
                if (!patch.Bounds.Overlaps(part) || !hole.Reaches(patch))
                    continue;
                Patches.RemoveAt(i);
                Patches.AddRange(patch.Bounds.Without(part).Select(rest => new NavPatch(rest, patch.Plane, patch.Area)));
            }
        }
    }
}
