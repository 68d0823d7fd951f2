using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Thin lines in the scene, each shown in the frame in which it was added.</summary>
internal sealed class DebugLines : QuadRenderer
{
    private const float Width = 0.12f;

    private readonly List<(Vector3 From, Vector3 To, uint Rgba)> lines = [];
    private long frame;

    public void Add(Vector3 from, Vector3 to, Color color)
    {
        if (frame != Time.Frames)
            lines.Clear();
        frame = Time.Frames;
        lines.Add((from, to, color.ToRgba()));
    }

    public override void AddQuads(Viewer viewer, QuadList quads)
    {
        if (frame != Time.Frames)
            return;
        foreach (var (from, to, rgba) in lines)
            quads.Add(BandLine.Facing(viewer, from, to - from, Width, rgba, 0f), BandLine.Facing(viewer, to, to - from, Width, rgba, 1f));
    }
}
