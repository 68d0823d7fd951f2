using System.Numerics;

namespace Engine;

/// <summary>
/// The band that a moving object leaves behind. With an <see cref="Edge"/> it is what the line from the object to that point sweeps
/// over, as a sword does; without, a ribbon that faces the camera. Switching it off clears it.
/// </summary>
public sealed class Trail : QuadRenderer
{
    private readonly List<TrailPoint> trailPoints = [];

    /// <summary>How long a piece stays, in seconds.</summary>
    public float Seconds { get; set; } = 0.3f;

    public float Width { get; set; } = 0.2f;

    /// <summary>The other end of a blade, as the object sees it.</summary>
    public Vector3 Edge { get; set; }

    /// <summary>The colour at the object; it fades away towards the end.</summary>
    public Color Color { get; set; } = Color.White;

    public void Clear() => trailPoints.Clear();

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
        while (trailPoints.Count > 0 && now - trailPoints[0].Since > Seconds)
            trailPoints.RemoveAt(0);
        trailPoints.Add(new TrailPoint(Owner.Position, Owner.ToWorld(Edge), now));
    }

    public override void AddQuads(BillboardViewer viewer, QuadList quads)
    {
        for (var i = 1; i < trailPoints.Count; i++)
            quads.Add(SectionAt(i - 1, viewer), SectionAt(i, viewer));
    }

    private RibbonSection SectionAt(int i, BillboardViewer viewer)
    {
        var trailPoint = trailPoints[i];
        var freshness = Math.Max(0f, 1f - (Time.Now - trailPoint.Since) / Seconds);
        var rgba = (Color with { A = Color.A * freshness }).ToRgba();
        if (Edge != Vector3.Zero)
            return new RibbonSection(trailPoint.Position, trailPoint.Edge, rgba, freshness);
        var direction = trailPoints[Math.Min(i + 1, trailPoints.Count - 1)].Position - trailPoints[Math.Max(i - 1, 0)].Position;
        return RibbonSection.CreateFacing(viewer, trailPoint.Position, direction, Width * freshness, rgba, freshness);
    }

    private readonly record struct TrailPoint(Vector3 Position, Vector3 Edge, float Since);
}
