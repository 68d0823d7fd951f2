using System.Numerics;

namespace GameHost;

/// <summary>A use of a commander's skill, to which the next skill may link.</summary>
public sealed class SerialInformation_Skills
{
    public int _sid;

    /// <summary>Seconds since the skill was used.</summary>
    public float _time;

    public Vector3 _targetPosition;
}
