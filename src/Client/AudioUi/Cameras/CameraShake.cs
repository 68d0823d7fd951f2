using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Jolts its camera to and fro. Each jolt starts from where the camera is, so that it may be moved meanwhile; in the end nothing of them
/// is left.
/// </summary>
public sealed class CameraShake : Component
{
    /// <summary>A shake starts as if its last jolt were so many seconds ago: the first comes at once.</summary>
    private const float InitialElapsed = 0.03f;

    private float shakeLevel, shakeFps, shakeTime;
    private float frameTime = InitialElapsed;
    private Vector3 nextJolt;

    /// <summary>How far the jolts have brought the camera aside. Who puts it in its place adds this, since it is taken back.</summary>
    public Vector3 ShakeOffset { get; private set; }

    /// <summary>
    /// Starts a shake, unless a stronger one is running. The digits of <paramref name="shake"/> read LLL RRR TTT: tenths of a unit
    /// that a jolt goes, jolts per second, tenths of a second that it lasts. At an angle of 0 it goes along x, at 90 along z.
    /// </summary>
    public void Shake(float shake, float shakeAngle)
    {
        var (level, seconds) = ((int)shake / 1_000_000 % 1000 * 0.1f, shake % 1000f / 10f);
        if (seconds <= 0f || (shakeTime > 0f && level < shakeLevel))
            return;
        (shakeLevel, shakeFps, shakeTime) = (level, (int)shake / 1000 % 1000, seconds);
        var (sin, cos) = MathF.SinCos(shakeAngle * EulerRotation.ToRadians);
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
