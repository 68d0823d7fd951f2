using System.Numerics;

namespace Engine;

/// <summary>Where particles start and in which direction they move.</summary>
public enum EmitterShape
{
    /// <summary>From inside a sphere, outwards.</summary>
    Ball,

    /// <summary>From a disc across the forward axis, forwards and outwards by up to <see cref="ParticleSystem.Angle"/>.</summary>
    Cone,

    /// <summary>From a ring around the up axis, outwards.</summary>
    Ring,
}

/// <summary>A number of particles that are emitted at once.</summary>
public sealed class ParticleBurst
{
    /// <summary>Time in seconds after the start of the emission.</summary>
    public float At { get; set; }

    public int Count { get; set; }
}

/// <summary>
/// Settings of a particle system, which templates give. A pair of numbers is a range from which each particle gets a random value. A list
/// "over life" has values at equal intervals of a particle's life.
/// </summary>
public sealed partial class ParticleSystem
{
    /// <summary>Seconds for which the system emits particles, after which it starts over or ends.</summary>
    public float Duration { get; set; } = 1f;

    public bool Loops { get; set; }

    /// <summary>Seconds from the start to the first emission.</summary>
    public float Delay { get; set; }

    /// <summary>Whether the system starts by itself as soon as the component or its object is enabled.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Whether the system runs in real time, also while the game is paused: for cut-scenes and the interface.</summary>
    public bool InRealTime { get; set; }

    /// <summary>Whether particles stay in place when the object moves, instead of moving with it.</summary>
    public bool InWorld { get; set; } = true;

    /// <summary>Particles emitted per second.</summary>
    public float Rate { get; set; }

    public ParticleBurst[] Bursts { get; set; } = [];

    /// <summary>Maximum number of live particles.</summary>
    public int Capacity { get; set; } = 100;

    public EmitterShape Source { get; set; }

    /// <summary>Radius of the shape from which particles start.</summary>
    public float Radius { get; set; }

    /// <summary>Half the opening angle of a cone, in degrees.</summary>
    public float Angle { get; set; } = 20f;

    /// <summary>Range of a particle's life in seconds, from which each particle gets a random one.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Distance from the camera below which a particle appears no larger when it comes closer; 0 for none.</summary>
    public float MaxSizeDistance { get; set; }

    /// <summary>Range of the particles' rotation about z, in degrees per second.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Euler angles at the start of a particle's life, in degrees.</summary>
    public Vector3 StartRotation { get; set; }

    /// <summary>Whether each particle starts at a random angle about z.</summary>
    public bool AtAnyAngle { get; set; }

    /// <summary>Downward acceleration in units per second squared; negative values make particles rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Fraction of the speed that is lost per second, 0 to 1.</summary>
    public float Drag { get; set; }

    public float[] SizeOverLife { get; set; } = [1f];

    public Color[] ColorOverLife { get; set; } = [Color.White];

    /// <summary>
    /// How much particles are elongated along their direction of movement, as a fraction per unit of speed: for sparks and rain.
    /// </summary>
    public float Stretch { get; set; }

    /// <summary>Whether particles face the camera. Otherwise their rotation is relative to the world, as for rings on the ground.</summary>
    public bool FacesCamera { get; set; } = true;
}
