namespace GameHost;

/// <summary>How a shot at a soldier flies.</summary>
/// <param name="Angle">Degrees by which the shot rises at the start.</param>
/// <param name="FollowsTarget">True if the shot follows the target, false if it flies to where the target was.</param>
/// <param name="LingerTime">Seconds that the shot remains after its arrival.</param>
/// <param name="Jumps">Only for a bouncing shot: the number of further enemies that it jumps to.</param>
public readonly record struct ProjectileFlightProfile(float Speed, float Angle, bool FollowsTarget, float LingerTime, int? Jumps = null)
{
    public static ProjectileFlightProfile Bullet(float speed, float angle) => new(speed, angle, FollowsTarget: true, LingerTime: 0f);

    public static ProjectileFlightProfile Arrow(float speed, float angle, bool follows) => new(speed, angle, follows, LingerTime: 0.03f);

    /// <summary>Returns the flight of a magic ball or missile, which remains visible for a moment after its arrival.</summary>
    /// <param name="angle">Degrees by which it rises at the start.</param>
    /// <param name="follows">Whether it follows its target, instead of flying to where the target was.</param>
    public static ProjectileFlightProfile MagicBall(float speed, float angle, bool follows) =>
        new(speed, angle, follows, LingerTime: 0.04f);

    public static ProjectileFlightProfile Bouncing(float speed, float angle, bool follows, int jumps) =>
        new(speed, angle, follows, LingerTime: 0.04f, jumps);
}
