using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Outline of a <see cref="SkillAreaMarker"/>: a bright line between two dark ones, visible on any ground and over soldiers of both
/// sides. The object's scale is the size of the area; the width of the line does not depend on it.
/// </summary>
public sealed class SkillAreaOutline : EffectQuadRendererBase
{
    private const int CircleCorners = 48, BoxCorners = 4;

    /// <summary>Whether the outline is a circle; otherwise it is a rectangle aligned with the world axes.</summary>
    public bool IsRound { get; set; }

    /// <summary>Width of the bright line in the middle of the outline.</summary>
    public float Width { get; set; } = 0.36f;

    /// <summary>Width of each of the two dark lines beside the bright line.</summary>
    public float RimWidth { get; set; } = 0.14f;

    public Color Color { get; set; } = Color.White;

    public Color RimColor { get; set; } = Color.Black;

    public override void AddQuads(BillboardViewpoint viewpoint, QuadList quads)
    {
        Add(quads, 0f, Width + 2f * RimWidth, RimColor.ToRgba());
        Add(quads, RimWidth, RimWidth + Width, Color.ToRgba());
    }

    /// <summary>Adds a closed band between two distances from the edge, measured inwards.</summary>
    private void Add(QuadList quads, float outer, float inner, uint rgba)
    {
        var corners = IsRound ? CircleCorners : BoxCorners;
        for (var i = 0; i < corners; i++)
            quads.Add(LineAt(i), LineAt(i + 1));

        RibbonSection LineAt(int corner) => new(Corner(corner, corners, outer), Corner(corner, corners, inner), rgba, 0f);
    }

    private Vector3 Corner(int corner, int corners, float inset)
    {
        var (sin, cos) = MathF.SinCos((corner + 0.5f) * MathF.Tau / corners);
        var half = Owner.Scale / 2f - new Vector3(inset);
        var direction = IsRound ? new Vector3(cos, 0f, sin) : new Vector3(MathF.Sign(cos), 0f, MathF.Sign(sin));
        return Owner.Position + half * direction;
    }
}
