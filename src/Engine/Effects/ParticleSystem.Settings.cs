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
    /// <summary>Duration of the emission in seconds. Afterwards it starts again if the system loops, and else ends.</summary>
    public float Duration { get; set; } = 1f;

    public bool Loops { get; set; }

    /// <summary>Seconds from the start to the first emission.</summary>
    public float Delay { get; set; }

    /// <summary>Whether the system starts to emit particles automatically when the component is enabled.</summary>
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

    /// <summary>
    /// For the emitter shape "Cone": the largest angle between the forward axis and the direction of a particle, in degrees.
    /// </summary>
    public float Angle { get; set; } = 20f;

    /// <summary>Shortest (x) and longest (y) lifetime in seconds. Each particle gets a random one in between.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>
    /// Limits the size on the screen: particles closer to the camera than this distance appear only as large as at
    /// this distance. 0 for no limit.
    /// </summary>
    public float MaxSizeDistance { get; set; }

    /// <summary>
    /// Lowest (x) and highest (y) rotation speed about the z axis in degrees per second. Each particle gets a random one in between.
    /// </summary>
    public Vector2 Spin { get; set; }

    /// <summary>Rotation with which each particle starts, as Euler angles in degrees.</summary>
    public Vector3 StartRotation { get; set; }

    /// <summary>Whether each particle starts with an additional random rotation about its z axis.</summary>
    public bool AtAnyAngle { get; set; }

    /// <summary>Downward acceleration in units per second squared; negative values make particles rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Fraction of the speed that is lost per second, 0 to 1.</summary>
    public float Drag { get; set; }

    public float[] SizeOverLife { get; set; } = [1f];

    public Color[] ColorOverLife { get; set; } = [Color.White];

    /// <summary>
    /// How much particles are elongated in their direction of movement, as for sparks and rain: the added fraction of their length per unit
    /// of speed. 0 for none.
    /// </summary>
    public float Stretch { get; set; }

    /// <summary>
    /// Whether particles always face the camera. If false, they keep their own rotation in the world, as rings on the ground do.
    /// </summary>
    public bool FacesCamera { get; set; } = true;
}
