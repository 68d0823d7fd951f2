/*
 * Eases the object's rotation toward the gyroscope's attitude, after switching the sensor on.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Rotates the object smoothly with the device.</summary>
public sealed class GyroscopeHelp : Component
{
    private const float SecondsPerReading = 0.1f;
    /// <summary>
    /// Not scaled by frame time: after five frames 0.8^5, about a third, of a turn remains.
    /// </summary>
    private const float SmoothingPerFrame = 0.2f;

    protected override void OnFirstFrame() => (Input.Gyroscope.Enabled, Input.Gyroscope.UpdateInterval) = (true, SecondsPerReading);

    protected override void OnFrame() => Owner.Rotation = Quaternion.Slerp(Owner.Rotation, Input.Gyroscope.Attitude, SmoothingPerFrame);
}
