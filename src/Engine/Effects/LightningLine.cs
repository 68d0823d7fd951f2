using System.Numerics;

namespace Engine;

/// <summary>A jagged line between two points that changes its shape in every frame while the game runs.</summary>
public class LightningLine : EffectQuadRendererBase
{
    private readonly List<Vector3> points = [];

    public Vector3 Start { get; set; }

    public Vector3 End { get; set; }

    /// <summary>Maximum distance, in world units, between the middle of the jagged line and the straight line from start to end.</summary>
    public float Displacement { get; set; } = 0.5f;

    /// <summary>
    /// The line is subdivided until the offset of its points would be smaller than this, in world units.
    /// Lower values give a finer jagged line.
    /// </summary>
    public float Detail { get; set; } = 0.1f;

    public float Width { get; set; } = 0.12f;

    public Color Color { get; set; } = new(0.75f, 0.9f, 1f);

    internal override void OnEffects()
    {
        if (Time.Scale == 0f)
            return;
        PlaceEnds();
        points.Clear();
        points.Add(Start);
        Subdivide(Start, End, Displacement);
    }

    public override void AddQuads(BillboardViewpoint viewpoint, QuadList quads)
    {
        for (var i = 1; i < points.Count; i++)
            quads.Add(SectionAt(i - 1, viewpoint), SectionAt(i, viewpoint));
    }

    /// <summary>Called before each change of the shape, when all objects are where they are drawn. Can set the start and the end.</summary>
    protected virtual void PlaceEnds() { }

    private RibbonSection SectionAt(int i, BillboardViewpoint viewpoint)
    {
        var last = points.Count - 1;
        return RibbonSection.CreateFacing(
            viewpoint, points[i], points[Math.Min(i + 1, last)] - points[Math.Max(i - 1, 0)], Width, Color.ToRgba(), i / (float)last);
    }

    /// <summary>
    /// Adds the points of a jagged line between two points, the end included but not the start. Moves the middle by a random offset of up
    /// to the given displacement, and subdivides both halves in the same way.
    /// </summary>
    private void Subdivide(Vector3 from, Vector3 to, float displacement)
    {
        if (displacement < Math.Max(Detail, 0.01f))
        {
            points.Add(to);
            return;
        }
        var chance = RandomSource.Cosmetic;
        var stray = new Vector3(chance.Range(-1f, 1f), chance.Range(-1f, 1f), chance.Range(-1f, 1f)) * displacement / 2f;
        var middle = (from + to) / 2f + stray;
        Subdivide(from, middle, displacement / 2f);
        Subdivide(middle, to, displacement / 2f);
    }
}
