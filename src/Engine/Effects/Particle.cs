using System.Numerics;

namespace Engine;

/// <summary>
/// One live particle. Position and velocity are in world space or in the local space of the system's object,
/// see <see cref="ParticleSystem.InWorld"/>.
/// </summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>Rotation of the particle as Euler angles in degrees. Only z counts for particles that face the camera.</summary>
    public Vector3 Rotation;

    /// <summary>Rotation speed of the particle about its z axis, in degrees per second.</summary>
    public float Spin;

    /// <summary>Edge length at the start of its life; <see cref="ParticleSystem.SizeOverLife"/> scales it.</summary>
    public float Size;

    /// <summary>Remaining life in seconds.</summary>
    public float Life;

    /// <summary>Total life in seconds.</summary>
    public float StartLife;

    /// <summary>Elapsed fraction of its life, 0 to 1.</summary>
    public readonly float Age => 1f - Life / StartLife;
}
