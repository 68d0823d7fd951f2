using System.Numerics;

namespace Engine;

/// <summary>
/// A trail behind a moving object. With an <see cref="Edge"/> it covers the area swept by the line from the object to that point, like a
/// sword's blade; otherwise it is a ribbon that faces the camera. Disabling the component clears it.
/// </summary>
public sealed class TrailRenderer : EffectQuadRendererBase
{
    private readonly List<TrailPoint> trailPoints = [];

    /// <summary>Time in seconds until each part of the trail has faded out.</summary>
    public float Seconds { get; set; } = 0.3f;

    public float Width { get; set; } = 0.2f;

    /// <summary>
    /// For a trail that is swept by a line, as by a sword's blade: the end of this line in the object's local space; it starts at the
    /// object. Zero for a trail that is a ribbon.
    /// </summary>
    public Vector3 Edge { get; set; }

    /// <summary>Colour of the trail next to the object. It fades out towards the end of the trail.</summary>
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

    public override void AddQuads(BillboardViewpoint viewpoint, QuadList quads)
    {
        for (var i = 1; i < trailPoints.Count; i++)
            quads.Add(SectionAt(i - 1, viewpoint), SectionAt(i, viewpoint));
    }

    private RibbonSection SectionAt(int i, BillboardViewpoint viewpoint)
    {
        var trailPoint = trailPoints[i];
        var freshness = Math.Max(0f, 1f - (Time.Now - trailPoint.Since) / Seconds);
        var rgba = (Color with { A = Color.A * freshness }).ToRgba();
        if (Edge != Vector3.Zero)
            return new RibbonSection(trailPoint.Position, trailPoint.Edge, rgba, freshness);
        var direction = trailPoints[Math.Min(i + 1, trailPoints.Count - 1)].Position - trailPoints[Math.Max(i - 1, 0)].Position;
        return RibbonSection.CreateFacing(viewpoint, trailPoint.Position, direction, Width * freshness, rgba, freshness);
    }

    private readonly record struct TrailPoint(Vector3 Position, Vector3 Edge, float Since);
}
