namespace GameHost;

/// <summary>How a shot at a soldier flies.</summary>
/// <param name="Angle">Degrees by which it rises at the start.</param>
/// <param name="Follows">It goes where the target is, not where he was.</param>
/// <param name="Lingers">Seconds that it stays after arriving.</param>
/// <param name="Jumps">For a bouncing shot, on to how many more enemies it goes.</param>
public readonly record struct ShotProfile(float Speed, float Angle, bool Follows, float Lingers, int? Jumps = null)
{
    public static ShotProfile Bullet(float speed, float angle) => new(speed, angle, Follows: true, Lingers: 0f);

    public static ShotProfile Arrow(float speed, float angle, bool follows) => new(speed, angle, follows, Lingers: 0.03f);

    /// <summary>Also a missile.</summary>
    public static ShotProfile MagicBall(float speed, float angle, bool follows) => new(speed, angle, follows, Lingers: 0.04f);

    public static ShotProfile Bouncing(float speed, float angle, bool follows, int jumps) =>
        new(speed, angle, follows, Lingers: 0.04f, jumps);
}
