using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The area of the ground (x, z) that a camera sees from above, extended by a margin.</summary>
public sealed class CameraProjPolygon
{
    private ViewAreaEdge lineTop, lineRight, lineBottom, lineLeft;

    /// <summary>The bounding box.</summary>
    public Vector2 min, max;

    /// <summary>Sets the area from the ground points under the four corners of the view, and the width of the margin.</summary>
    public void Update(Vector3 pLT, Vector3 pRT, Vector3 pLB, Vector3 pRB, float extend)
    {
        (lineTop, lineRight) = (ViewAreaEdge.Between(pLT, pRT, extend), ViewAreaEdge.Between(pRT, pRB, extend));
        (lineBottom, lineLeft) = (ViewAreaEdge.Between(pRB, pLB, extend), ViewAreaEdge.Between(pLB, pLT, extend));
        min = max = lineBottom.Intersect(lineRight);
        ReadOnlySpan<Vector2> otherCorners = [lineBottom.Intersect(lineLeft), lineTop.Intersect(lineLeft), lineTop.Intersect(lineRight)];
        foreach (var corner in otherCorners)
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
    }

    /// <summary>Whether a point is inside the area or on its edge.</summary>
    public bool Contains(Vector2 point) =>
        !(lineTop.Excludes(point) || lineRight.Excludes(point) || lineBottom.Excludes(point) || lineLeft.Excludes(point));

    /// <summary>
    /// An edge of the area: the line of all points whose distance from the origin along the normal <paramref name="Outwards"/> is
    /// <paramref name="Offset"/>.
    /// </summary>
    private readonly record struct ViewAreaEdge(Vector2 Outwards, float Offset)
    {
        public static ViewAreaEdge Between(Vector3 from, Vector3 to, float distance)
        {
            var outwards = Vector2.Normalize(new Vector2(from.Z - to.Z, to.X - from.X));
            return new ViewAreaEdge(outwards, Vector2.Dot(from.ToGround(), outwards) + distance);
        }

        public bool Excludes(Vector2 point) => Vector2.Dot(point, Outwards) > Offset;

        public Vector2 Intersect(ViewAreaEdge other)
        {
            var (a, b) = (Outwards, other.Outwards);
            return new Vector2(Offset * b.Y - other.Offset * a.Y, other.Offset * a.X - Offset * b.X) / (a.X * b.Y - a.Y * b.X);
        }
    }
}
