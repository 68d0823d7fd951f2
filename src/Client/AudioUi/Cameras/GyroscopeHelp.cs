using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Turns its object softly as the device is turned.</summary>
public sealed class GyroscopeHelp : Component
{
    private const float SecondsPerReading = 0.1f;
    private const float SmoothingPerFrame = 0.2f;

    protected override void OnFirstFrame() => (Input.Gyroscope.Enabled, Input.Gyroscope.UpdateInterval) = (true, SecondsPerReading);

    protected override void OnFrame() => Owner.Rotation = Quaternion.Slerp(Owner.Rotation, Input.Gyroscope.Attitude, SmoothingPerFrame);
}
