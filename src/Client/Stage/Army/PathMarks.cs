using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The row of steps along the army's way. They are made once, and parked far away when they are not needed.</summary>
internal sealed class PathMarks(SceneObject line)
{
    public static readonly Vector3 VEC_OUTSCREEN = new(1000f);

    /// <summary>From one step to the next.</summary>
    private const float Avoid = 2f;

    /// <summary>So near to the army a step is taken away.</summary>
    private const float Trodden = 1.5f;

    private readonly List<SceneObject> stepNotes = [];

    /// <summary>The first lies 1 from the start, and none at the goal.</summary>
    public static IEnumerable<Vector3> Along(IReadOnlyList<Vector3> corners)
    {
        var carry = 1f;
        for (var i = 1; i < corners.Count; i++)
        {
            var way = corners[i] - corners[i - 1];
            var (length, first) = (way.Length(), Avoid - carry);
            if (length < first)
            {
                carry = first - length;
                continue;
            }
            var last = (int)((length - first) / Avoid);
            for (var step = 0; step < (i == corners.Count - 1 ? last : last + 1); step++)
                yield return corners[i - 1] + way.Normalized() * (first + step * Avoid);
            carry = length - (first + last * Avoid);
        }
    }

    public void Lay(IReadOnlyList<Vector3> corners)
    {
        ClearStepNodes();
        foreach (var (i, place) in Along(corners).Index())
        {
            if (i == stepNotes.Count && line.Spawn(PlayerArmy.stepPath) is { } made)
                stepNotes.Add(made);
            stepNotes.ElementAtOrDefault(i)?.Position = place;
        }
    }

    public void TreadAt(Vector3 army)
    {
        foreach (var step in stepNotes)
            if (Vector3.Distance(step.Position, army) <= Trodden)
                step.Position = VEC_OUTSCREEN;
    }

    public void ClearStepNodes() => stepNotes.ForEach(step => step.Position = VEC_OUTSCREEN);
}
