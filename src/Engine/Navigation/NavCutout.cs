using System.Numerics;

namespace Engine;

/// <summary>What an obstacle takes out of the ground.</summary>
internal sealed class NavCutout(Vector3 centre, float radius, float height)
{
    private readonly float low = centre.Y - height / 2f - NavRasterizer.MinHeadroom;
    private readonly float high = centre.Y + height / 2f;

    /// <summary>The circle that a soldier's middle cannot enter, as three rectangles one over the other.</summary>
    public GroundRect[] Parts { get; } =
        [.. new[] { 22.5f, 45f, 67.5f }.Select(angle =>
        Part(centre.ToGround(), radius + NavRasterizer.AgentRadius, angle * EulerRotation.ToRadians))];

    public GroundRect Bounds { get; } =
        GroundRect.Around(centre.ToGround(), radius + NavRasterizer.AgentRadius, radius + NavRasterizer.AgentRadius);

    /// <summary>An obstacle on a bridge leaves the ground below it free.</summary>
    public bool Intersects(NavRect rect)
    {
        var ground = rect.Nearest(centre).Y;
        return ground >= low && ground <= high;
    }

    private static GroundRect Part(Vector2 centre, float radius, float angle) =>
        GroundRect.Around(centre, radius * MathF.Cos(angle), radius * MathF.Sin(angle));
}
