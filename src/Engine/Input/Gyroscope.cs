using System.Numerics;

namespace Engine;

/// <summary>How the device is held. A computer lies still, so nothing but a test ever turns it.</summary>
public sealed class Gyroscope
{
    public bool Enabled { get; set; }

    /// <summary>Seconds between two readings.</summary>
    public float UpdateInterval { get; set; }

    public Quaternion Attitude { get; set; } = Quaternion.Identity;
}
