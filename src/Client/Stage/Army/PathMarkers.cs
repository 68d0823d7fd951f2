using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The row of steps along the army's way. They are made once, and parked far away when they are not needed.</summary>
internal sealed class PathMarkers(SceneObject line)
{
    public static readonly Vector3 VEC_OUTSCREEN = new(1000f);

    /// <summary>From one step to the next.</summary>
    private const float Spacing = 2f;

    /// <summary>So near to the army a step is taken away.</summary>
    private const float RemovalDistance = 1.5f;

    private readonly List<SceneObject> stepNotes = [];

    /// <summary>The first lies 1 from the start, and none at the goal.</summary>
    public static IEnumerable<Vector3> PointsAlong(IReadOnlyList<Vector3> corners)
    {
        var carry = 1f;
        for (var i = 1; i < corners.Count; i++)
        {
            var direction = corners[i] - corners[i - 1];
            var (length, first) = (direction.Length(), Spacing - carry);
            if (length < first)
            {
                carry = first - length;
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
            if (i == stepNotes.Count && line.Spawn(PlayerArmy.stepPath) is { } created)
                stepNotes.Add(created);
            stepNotes.ElementAtOrDefault(i)?.Position = position;
        }
    }

    public void RemoveNear(Vector3 army)
    {
        foreach (var step in stepNotes)
            if (Vector3.Distance(step.Position, army) <= RemovalDistance)
                step.Position = VEC_OUTSCREEN;
    }

    public void ClearStepNodes() => stepNotes.ForEach(step => step.Position = VEC_OUTSCREEN);
}
