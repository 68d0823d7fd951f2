using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Shakes its camera. Each jolt is relative to the current position, so the camera can be moved during a shake.
/// No displacement remains afterwards.
/// </summary>
public sealed class CameraShake : Component
{
    /// <summary>
    /// Initial value of <see cref="frameTime"/>, the seconds since the last jolt.
    /// It is so long that the first jolt of a shake follows immediately.
    /// </summary>
    private const float InitialElapsed = 0.03f;

    private float shakeLevel, shakeFps, shakeTime;
    private float frameTime = InitialElapsed;
    private Vector3 nextJolt;

    /// <summary>
    /// How far the shake has displaced the camera. Code that positions the camera must add this, because it is subtracted again later.
    /// </summary>
    public Vector3 ShakeOffset { get; private set; }

    /// <summary>
    /// Starts a shake, unless a stronger shake is in progress. The digits of <paramref name="shake"/> are LLL RRR TTT: the length of a jolt
    /// in tenths of a unit, jolts per second, and the duration in tenths of a second. An angle of 0 degrees shakes along x, 90 along z.
    /// </summary>
    public void Shake(float shake, float shakeAngle)
    {
        var (level, seconds) = ((int)shake / 1_000_000 % 1000 * 0.1f, shake % 1000f / 10f);
        if (seconds <= 0f || (shakeTime > 0f && level < shakeLevel))
            return;
        shakeLevel = level;
        shakeFps = (int)shake / 1000 % 1000;
        shakeTime = seconds;
        var (sin, cos) = MathF.SinCos(shakeAngle * RotationMath.ToRadians);
        nextJolt = new Vector3(cos, 0f, sin) * level;
        Jolt(-ShakeOffset);
    }

    protected override void OnFrame()
    {
        if (shakeTime <= 0f)
            return;
        if ((shakeTime -= Time.Delta) <= 0f)
        {
            frameTime = InitialElapsed;
            Jolt(-ShakeOffset);
            Owner.Get<Camera>()?.Viewport = (0f, 0f, 1f, 1f);
        }
        else if ((frameTime += Time.Delta) > 1.0 / shakeFps)
        {
            Jolt(nextJolt);
            (frameTime, nextJolt) = (0f, -nextJolt);
        }
    }

    private void Jolt(Vector3 offset)
    {
        Owner.Position += offset;
        ShakeOffset += offset;
    }
}
