using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Debug drawing for placing traps: outlines a rectangle, or a circle around the object.</summary>
public sealed class CDrawGizmos : Component
{
    public Vector3 rectPos1 = DebugLines.AboveGround, rectPos2 = DebugLines.AboveGround;
    public Vector3 rectPos3 = DebugLines.AboveGround, rectPos4 = DebugLines.AboveGround;

    /// <summary>The angle that each straight piece of the circle spans, in radians.</summary>
    public float m_Theta = 0.1f;

    public Color m_Color = new(0f, 1f, 0f);

    public bool DrawRect { get; set; }

    public bool DrawCircle { get; set; }

    public float Radius { get; set; } = 1f;

    /// <summary>The first corner is diagonally opposite the last.</summary>
    public void SetRect(Vector3 nRectPos1, Vector3 nRectPos2, Vector3 nRectPos3, Vector3 nRectPos4)
    {
        rectPos1 = nRectPos1;
        rectPos2 = nRectPos2;
        rectPos3 = nRectPos3;
        rectPos4 = nRectPos4;
    }

    protected override void OnFrame()
    {
        if (DrawRect)
            Owner.GetOrAdd<DebugLines>().AddRectangle(rectPos1, rectPos2, rectPos3, rectPos4);
        if (DrawCircle)
            Owner.GetOrAdd<DebugLines>().AddCircle(Owner.Position, Radius, m_Theta, m_Color);
    }
}
