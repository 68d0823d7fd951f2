using System.Numerics;

namespace GameHost;

/// <summary>Settings of a robot: an army that wanders over a floor.</summary>
public sealed class PuppetData
{
    public string guid = "";

    /// <summary>Id of the hero that leads it.</summary>
    public int godId;

    // Limits of the rest between two walks, in seconds.
    public float minWaitTime = 1f;
    public float maxWaitTime = 5f;

    public float speed = 8f;
    public float angularSpeed = 800f;
    public float acceleration = 300f;
    public Vector3 initPos = new(45f, 0f, 48f);
}
