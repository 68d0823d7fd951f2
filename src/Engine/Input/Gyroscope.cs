using System.Numerics;

namespace Engine;

/// <summary>Orientation of the device. On a computer it never changes, except in tests.</summary>
public sealed class Gyroscope
{
    public bool Enabled { get; set; }

    /// <summary>Requested interval between two readings, in seconds. It has no effect on a computer.</summary>
    public float UpdateInterval { get; set; }

    public Quaternion Attitude { get; set; } = Quaternion.Identity;
}
