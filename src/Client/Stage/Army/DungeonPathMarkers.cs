using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The row of markers along the army's path. They are created once, and moved far away when not in use.</summary>
internal sealed class DungeonPathMarkers(SceneObject line)
{
    public static readonly Vector3 VEC_OUTSCREEN = new(1000f);

    /// <summary>Distance between two markers on the army's path.</summary>
    private const float Spacing = 2f;

    /// <summary>When the army comes within this distance of a marker on its path, the marker disappears.</summary>
    private const float RemovalDistance = 1.5f;

    private readonly List<SceneObject> markers = [];

    /// <summary>
    /// Returns the positions of the markers along a path, which is given by its corners. The first marker is 1 unit from the start. The
    /// last one before the end is left out, so that it does not touch the marker of the goal.
    /// </summary>
    public static IEnumerable<Vector3> PointsAlong(IReadOnlyList<Vector3> corners)
    {
        var carry = 1f;
        for (var i = 1; i < corners.Count; i++)
        {
            var direction = corners[i] - corners[i - 1];
            var (length, first) = (direction.Length(), Spacing - carry);
            if (length < first)
            {
                carry += length;
                continue;
            }
            var last = (int)((length - first) / Spacing);
            for (var step = 0; step < (i == corners.Count - 1 ? last : last + 1); step++)
                yield return corners[i - 1] + direction.Normalized() * (first + step * Spacing);
            carry = length - (first + last * Spacing);
        }
    }

    public void Show(IReadOnlyList<Vector3> corners)
    {
        ClearStepNodes();
        foreach (var (i, position) in PointsAlong(corners).Index())
        {
            if (i == markers.Count && line.Spawn(PlayerArmy.stepPath) is { } created)
                markers.Add(created);
            markers.ElementAtOrDefault(i)?.Position = position;
        }
    }

    public void RemoveNear(Vector3 army)
    {
        foreach (var marker in markers)
            if (Vector3.Distance(marker.Position, army) <= RemovalDistance)
                marker.Position = VEC_OUTSCREEN;
    }

    public void ClearStepNodes() => markers.ForEach(marker => marker.Position = VEC_OUTSCREEN);
}
