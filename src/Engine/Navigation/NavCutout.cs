using System.Numerics;

namespace Engine;

/// <summary>The area that an obstacle removes from the walkable ground.</summary>
internal sealed class NavCutout(Vector3 centre, float radius, float height)
{
    private readonly float low = centre.Y - height / 2f - NavRasterizer.MinHeadroom;
    private readonly float high = centre.Y + height / 2f;

    /// <summary>
    /// The ground that the obstacle blocks for the centres of soldiers: a circle, approximated by three overlapping rectangles.
    /// </summary>
    public NavBounds[] Parts { get; } =
    [
        .. new[] { 22.5f, 45f, 67.5f }.Select(angle =>
            Part(centre.ToGround(), radius + NavRasterizer.AgentRadius, angle * RotationMath.ToRadians)),
    ];

    public NavBounds Bounds { get; } =
        NavBounds.Around(centre.ToGround(), radius + NavRasterizer.AgentRadius, radius + NavRasterizer.AgentRadius);

    /// <summary>
    /// Whether the obstacle is at the same height as a walkable rectangle and so blocks it. An obstacle on a bridge does not block the
    /// ground below.
    /// </summary>
    public bool Intersects(NavRect rect)
    {
        var ground = rect.Nearest(centre).Y;
        return ground >= low && ground <= high;
    }

    private static NavBounds Part(Vector2 centre, float radius, float angle) =>
        NavBounds.Around(centre, radius * MathF.Cos(angle), radius * MathF.Sin(angle));
}
