namespace GameHost;

/// <summary>Something that stands on a battlefield: its local position and Euler angles.</summary>
public abstract class PlacedPiece
{
    public float x;
    public float y;
    public float z;
    public float rx;
    public float ry;
    public float rz;
}
