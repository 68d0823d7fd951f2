using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Debug lines in the scene. Each is visible only in the frame in which it was added.</summary>
internal sealed class DebugLines : EffectQuadRendererBase
{
    private const float Width = 0.12f;
    private const float MinChord = 0.0001f;

    public static readonly Vector3 AboveGround = new(0f, 0.2f, 0f);
    public static readonly Color Red = new(1f, 0f, 0f);
    public static readonly Color Yellow = new(1f, 1f, 0f);

    private readonly List<(Vector3 From, Vector3 To, uint Rgba)> lines = [];
    private long frame;

    public void Add(Vector3 from, Vector3 to, Color color)
    {
        if (frame != Time.Frames)
            lines.Clear();
        frame = Time.Frames;
        lines.Add((from, to, color.ToRgba()));
    }

    /// <summary>
    /// Draws a rectangle with a different colour for each side, to identify the corners.
    /// <paramref name="first"/> lies diagonally opposite <paramref name="fourth"/>.
    /// </summary>
    public void AddRectangle(Vector3 first, Vector3 second, Vector3 third, Vector3 fourth)
    {
        Add(first, second, Yellow);
        Add(first, third, Red);
        Add(second, fourth, new Color(0f, 0f, 1f));
        Add(third, fourth, new Color(0f, 1f, 0f));
    }

    /// <summary>Draws a circle just above the ground, in segments that span <paramref name="chordAngle"/> radians.</summary>
    public void AddCircle(Vector3 centre, float radius, float chordAngle, Color color)
    {
        chordAngle = MathF.Max(chordAngle, MinChord);
        for (var angle = 0f; angle < MathF.Tau; angle += chordAngle)
            Add(At(angle), At(Math.Min(angle + chordAngle, MathF.Tau)), color);

        Vector3 At(float angle) => new(centre.X + radius * MathF.Cos(angle), AboveGround.Y, centre.Z + radius * MathF.Sin(angle));
    }

    public override void AddQuads(BillboardViewpoint viewpoint, QuadList quads)
    {
        if (frame != Time.Frames)
            return;
        foreach (var (from, to, rgba) in lines)
            quads.Add(RibbonSection.CreateFacing(viewpoint, from, to - from, Width, rgba, 0f),
                RibbonSection.CreateFacing(viewpoint, to, to - from, Width, rgba, 1f));
    }
}
