using System.Numerics;

namespace GameHost;

/// <summary>A building of the scripts' table, with its positions when it was last touched.</summary>
public sealed class CityBuildInfo
{
    public int type;
    public int id;

    /// <summary>In the coordinate space of the interface root.</summary>
    public float x, y;

    /// <summary>How far below its usual height the camera goes to visit the building.</summary>
    public float zoom;

    /// <summary>Its local position.</summary>
    public Vector3 hitPos;
}
