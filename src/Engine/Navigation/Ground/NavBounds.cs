using System.Numerics;

namespace Engine;

/// <summary>An axis-aligned rectangle on the ground, in world x and z. "Near" and "far" are the limits along z.</summary>
internal readonly record struct NavBounds(float Left, float Near, float Right, float Far)
{
    public static NavBounds Around(Vector2 centre, float halfWidth, float halfDepth) =>
        new(centre.X - halfWidth, centre.Y - halfDepth, centre.X + halfWidth, centre.Y + halfDepth);

    public Vector2 Centre => new((Left + Right) / 2f, (Near + Far) / 2f);

    public bool Contains(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Near && point.Y <= Far;

    public Vector2 Clamp(Vector2 point) => new(Math.Clamp(point.X, Left, Right), Math.Clamp(point.Y, Near, Far));

    public bool Overlaps(NavBounds other) => other.Left < Right && other.Right > Left && other.Near < Far && other.Far > Near;

    /// <summary>Whether the rectangles overlap or share at least a point of their edges.</summary>
    public bool Touches(NavBounds other) => other.Left <= Right && other.Right >= Left && other.Near <= Far && other.Far >= Near;

    /// <summary>
    /// Returns the parts of this rectangle outside another one: up to four rectangles, or this one unchanged if the two do not overlap.
    /// </summary>
    public IEnumerable<NavBounds> Subtract(NavBounds hole)
    {
        if (!Overlaps(hole))
        {
            yield return this;
            yield break;
        }
        if (hole.Left > Left)
            yield return this with { Right = hole.Left };
        if (hole.Right < Right)
            yield return this with { Left = hole.Right };
        var (left, right) = (MathF.Max(Left, hole.Left), MathF.Min(Right, hole.Right));
        if (hole.Near > Near)
            yield return new NavBounds(left, Near, right, hole.Near);
        if (hole.Far < Far)
            yield return new NavBounds(left, hole.Far, right, Far);
    }
}
