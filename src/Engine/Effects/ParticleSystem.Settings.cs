using System.Numerics;

namespace Engine;

/// <summary>Where particles begin and which way they go.</summary>
public enum EmitterShape
{
    /// <summary>From a ball, outwards.</summary>
    Ball,

    /// <summary>From a disc across the forward axis, forwards and outwards by up to <see cref="ParticleSystem.Angle"/>.</summary>
    Cone,

    /// <summary>From a ring around the upward axis, outwards.</summary>
    Ring,
}

/// <summary>Many particles at one moment.</summary>
public sealed class ParticleBurst
{
    /// <summary>Seconds after the start.</summary>
    public float At { get; set; }

    public int Count { get; set; }
}

/// <summary>
/// What a template says of a particle system. Two numbers are the limits between which each particle gets its own value; a list "over
/// life" holds values that follow each other at equal distances while a particle lives.
/// </summary>
public sealed partial class ParticleSystem
{
    /// <summary>Seconds for which it emits; then it begins anew or comes to its end.</summary>
    public float Duration { get; set; } = 1f;

    public bool Loops { get; set; }

    /// <summary>Seconds after the start before it emits.</summary>
    public float Delay { get; set; }

    /// <summary>Starts by itself whenever its object appears.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>Runs on while the game is paused: for cut-scenes and what stands in the interface.</summary>
    public bool InRealTime { get; set; }

    /// <summary>Particles stay where they are when the object moves on.</summary>
    public bool InWorld { get; set; } = true;

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    public ParticleBurst[] Bursts { get; set; } = [];

    /// <summary>No more than this many live at once.</summary>
    public int Capacity { get; set; } = 100;

    public EmitterShape Source { get; set; }

    /// <summary>Radius of the source.</summary>
    public float Radius { get; set; }

    /// <summary>Half the opening of a cone, in degrees.</summary>
    public float Angle { get; set; } = 20f;

    public Vector2 Life { get; set; } = Vector2.One;

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Nearer to the camera than this, a particle grows no larger on the screen.</summary>
    public float MaxSizeDistance { get; set; }

    public Vector2 Spin { get; set; }

    /// <summary>Euler angles, in degrees, with which particles begin.</summary>
    public Vector3 StartRotation { get; set; }

    /// <summary>Begins at any angle about z.</summary>
    public bool AtAnyAngle { get; set; }

    /// <summary>Units per second and second by which particles fall; negative ones rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Part of the speed that is lost within a second, 0 to 1.</summary>
    public float Drag { get; set; }

    public float[] SizeOverLife { get; set; } = [1f];

    public Color[] ColorOverLife { get; set; } = [Color.White];

    /// <summary>Draws particles longer along their way, by this much per unit of speed: sparks, rain.</summary>
    public float Stretch { get; set; }

    /// <summary>When off, particles stand in the world as their rotation says: rings on the ground.</summary>
    public bool FacesCamera { get; set; } = true;
}
