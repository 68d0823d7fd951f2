using System.Numerics;

namespace GameHost;

/// <summary>One use of a commander's skill, which the next one may link to.</summary>
public sealed class SerialInformation_Skills
{
    public int _sid;

    /// <summary>Seconds since then.</summary>
    public float _time;

    public Vector3 _targetPosition;
}
