using System.Numerics;

namespace Engine;

/// <summary>A jagged line between two points, another one in every frame while the game runs.</summary>
public class LightningLine : QuadRenderer
{
    private readonly List<Vector3> points = [];

    public Vector3 Start { get; set; }

    public Vector3 End { get; set; }

    /// <summary>How far the middle of the line may stray from the straight way.</summary>
    public float Displacement { get; set; } = 0.5f;

    /// <summary>The line is bent no more where it strays less than this.</summary>
    public float Detail { get; set; } = 0.1f;

    public float Width { get; set; } = 0.12f;

    public Color Color { get; set; } = new(0.75f, 0.9f, 1f);

    internal override void OnEffects()
    {
        if (Time.Scale == 0f)
            return;
        points.Clear();
        points.Add(Start);
        Bend(Start, End, Displacement);
    }

    public override void AddQuads(Viewer viewer, QuadList quads)
    {
        for (var i = 1; i < points.Count; i++)
            quads.Add(LineAt(i - 1, viewer), LineAt(i, viewer));
    }

    private BandLine LineAt(int i, Viewer viewer)
    {
        var last = points.Count - 1;
        return BandLine.Facing(viewer, points[i], points[Math.Min(i + 1, last)] - points[Math.Max(i - 1, 0)],
            Width, Color.ToRgba(), i / (float)last);
    }

    /// <summary>Adds the points behind <paramref name="from"/> up to <paramref name="to"/>.</summary>
    private void Bend(Vector3 from, Vector3 to, float displacement)
    {
        if (displacement < Math.Max(Detail, 0.01f))
        {
            points.Add(to);
            return;
        }
        var chance = RandomSource.Looks;
        var stray = new Vector3(chance.Range(-1f, 1f), chance.Range(-1f, 1f), chance.Range(-1f, 1f)) * displacement / 2f;
        var middle = (from + to) / 2f + stray;
        Bend(from, middle, displacement / 2f);
        Bend(middle, to, displacement / 2f);
    }
}
