using System.Numerics;

namespace Engine;

/// <summary>What an obstacle takes out of the ground.</summary>
internal sealed class NavHole(Vector3 centre, float radius, float height)
{
    private readonly float low = centre.Y - height / 2f - GroundScan.Headroom;
    private readonly float high = centre.Y + height / 2f;

    /// <summary>The circle that a soldier's middle cannot enter, as three rectangles one over the other.</summary>
    public GroundRect[] Parts { get; } =
        [.. new[] { 22.5f, 45f, 67.5f }.Select(angle => Part(centre.OnGround(), radius + GroundScan.Elbowroom, angle * Angles.ToRadians))];

    public GroundRect Bounds { get; } = GroundRect.Around(centre.OnGround(), radius + GroundScan.Elbowroom, radius + GroundScan.Elbowroom);

    /// <summary>An obstacle on a bridge leaves the ground below it free.</summary>
    public bool Reaches(NavPatch patch)
    {
        var ground = patch.Nearest(centre).Y;
        return ground >= low && ground <= high;
    }

    private static GroundRect Part(Vector2 centre, float radius, float angle) =>
        GroundRect.Around(centre, radius * MathF.Cos(angle), radius * MathF.Sin(angle));
}
