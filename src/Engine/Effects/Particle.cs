using System.Numerics;

namespace Engine;

/// <summary>
/// One live particle. Position and velocity are in the world or in the measure of the system's object, see
/// <see cref="ParticleSystem.InWorld"/>.
/// </summary>
public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>Euler angles in degrees; of one that faces the camera only z counts.</summary>
    public Vector3 Rotation;

    /// <summary>Degrees per second about z.</summary>
    public float Spin;

    /// <summary>Edge length at the start; <see cref="ParticleSystem.SizeOverLife"/> changes it.</summary>
    public float Size;

    /// <summary>Seconds it has left.</summary>
    public float Life;

    /// <summary>Seconds it had at first.</summary>
    public float StartLife;

    /// <summary>How much of its life is over, 0 to 1.</summary>
    public readonly float Age => 1f - Life / StartLife;
}
