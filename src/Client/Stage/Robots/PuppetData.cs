using System.Numerics;

namespace GameHost;

/// <summary>One of the other armies that wander over a floor.</summary>
public sealed class PuppetData
{
    public string guid = "";

    /// <summary>The hero who leads it.</summary>
    public int godId;

    // Seconds of rest between two walks.
    public float minWaitTime = 1f;
    public float maxWaitTime = 5f;

    public float speed = 8f;
    public float angularSpeed = 800f;
    public float acceleration = 300f;
    public Vector3 initPos = new(45f, 0f, 48f);
}
