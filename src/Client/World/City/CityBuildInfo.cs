using System.Numerics;

namespace GameHost;

/// <summary>A building of the scripts' table, and where it was when it was touched last.</summary>
public sealed class CityBuildInfo
{
    public int type;
    public int id;

    /// <summary>In the measure of the interface root.</summary>
    public float x, y;

    /// <summary>How much lower the camera flies when it visits the building.</summary>
    public float zoom;

    /// <summary>Its place below its parent.</summary>
    public Vector3 hitPos;
}
