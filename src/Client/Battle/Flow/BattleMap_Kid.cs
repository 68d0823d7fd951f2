namespace GameHost;

/// <summary>One piece of a battlefield: its template, local position, Euler angles and scale.</summary>
public sealed class BattleMap_Kid
{
    public float x;
    public float y;
    public float z;
    public float rx;
    public float ry;
    public float rz;
    public float sx;
    public float sy;
    public float sz;
    public string? name;
}
