/*
 * Gathers shadow strokes as flat triangles in a list and draws them in one call. Begin stores the
 * sun's slope and empties the list, Add appends six corners per part using that slope, and Draw
 * uploads what has gathered. Draw does not empty the list, so each new pass has to start with
 * Begin.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace Desktop;

/// <summary>The shadows of small parts, each a thick line on the ground between the projections of the part's two ends.</summary>
internal sealed class SmallPartShadowDrawer : IDisposable
{
    private readonly List<UnlitVertex> corners = [];
    private readonly DynamicMesh mesh = new();
    private Vector2 slope;

    public void Begin(Vector2 sunSlope)
    {
        slope = sunSlope;
        corners.Clear();
    }

    public void Add(in Matrix4x4 worldMatrix, in SmallPartShadow shadow, float size, float opacity)
    {
        var rgba = new Color(0f, 0f, 0f, opacity).ToRgba();
        var from = ProjectToGround(Vector3.Transform(shadow.Centre - shadow.HalfAxis, worldMatrix));
        var to = ProjectToGround(Vector3.Transform(shadow.Centre + shadow.HalfAxis, worldMatrix));
        // Its length, size * thickness, is half the stroke's width: at 0.5, ends at (0, 0) and (4,
        // 0) give a quad from -0.25 to 4.25 that is 1 wide. The lower limit prevents a division by
        // zero when both ends project to the same point.
        var along = (to - from) * (size * shadow.Thickness / MathF.Max(Vector2.Distance(from, to), 1e-3f));
        var across = new Vector2(along.Y, -along.X);
        (from, to) = (from - along / 2f, to + along / 2f);
        Add(from - across, to - across, to + across, rgba);
        Add(from - across, to + across, from + across, rgba);
    }

    public void Draw()
    {
        if (corners.Count == 0)
            return;
        mesh.Write(CollectionsMarshal.AsSpan(corners));
        mesh.Draw(0, corners.Count);
    }

    public void Dispose() => mesh.Dispose();

    private Vector2 ProjectToGround(Vector3 point) => point.ToGround() - point.Y * slope;

    private void Add(Vector2 a, Vector2 b, Vector2 c, uint rgba)
    {
        Add(a, rgba);
        Add(b, rgba);
        Add(c, rgba);
    }

    private void Add(Vector2 at, uint rgba) => corners.Add(new UnlitVertex(new Vector3(at.X, 0f, at.Y), Vector2.Zero, rgba));
}
