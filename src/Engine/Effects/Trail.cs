using System.Numerics;

namespace Engine;

/// <summary>
/// The band that a moving object leaves behind. With an <see cref="Edge"/> it is what the line from the object to that point sweeps
/// over, as a sword does; without, a ribbon that faces the camera. Switching it off clears it.
/// </summary>
public sealed class Trail : QuadRenderer
{
    private readonly List<Mark> marks = [];

    /// <summary>How long a piece stays, in seconds.</summary>
    public float Seconds { get; set; } = 0.3f;

    public float Width { get; set; } = 0.2f;

    /// <summary>The other end of a blade, as the object sees it.</summary>
    public Vector3 Edge { get; set; }

    /// <summary>The colour at the object; it fades away towards the end.</summary>
    public Color Color { get; set; } = Color.White;

    public void Clear() => marks.Clear();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    internal override void OnEffects()
    {
        if (Time.Delta == 0f)
            return;
        var now = Time.Now;
        while (marks.Count > 0 && now - marks[0].Since > Seconds)
            marks.RemoveAt(0);
        marks.Add(new Mark(Owner.Position, Owner.ToWorld(Edge), now));
    }

    public override void AddQuads(Viewer viewer, QuadList quads)
    {
        for (var i = 1; i < marks.Count; i++)
            quads.Add(LineAt(i - 1, viewer), LineAt(i, viewer));
    }

    private BandLine LineAt(int i, Viewer viewer)
    {
        var mark = marks[i];
        var freshness = Math.Max(0f, 1f - (Time.Now - mark.Since) / Seconds);
        var rgba = (Color with { A = Color.A * freshness }).ToRgba();
        if (Edge != Vector3.Zero)
            return new BandLine(mark.Position, mark.Edge, rgba, freshness);
        var way = marks[Math.Min(i + 1, marks.Count - 1)].Position - marks[Math.Max(i - 1, 0)].Position;
        return BandLine.Facing(viewer, mark.Position, way, Width * freshness, rgba, freshness);
    }

    private readonly record struct Mark(Vector3 Position, Vector3 Edge, float Since);
}
