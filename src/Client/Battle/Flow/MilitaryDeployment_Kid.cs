namespace GameHost;

/// <summary>Local position and Euler angles of one frame.</summary>
public sealed class MilitaryDeployment_Kid
{
    public float x;
    public float y;
    public float z;
    public float rx;
    public float ry;
    public float rz;
}
