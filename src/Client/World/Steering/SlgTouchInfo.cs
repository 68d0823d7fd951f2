using System.Numerics;

namespace GameHost;

/// <summary>A tap on the map that no object has handled itself.</summary>
public sealed class SlgTouchInfo
{
    /// <summary>Position of the tap in the coordinate space of the interface.</summary>
    public Vector2 collisionScreenPos;

    /// <summary>Position of the object that was hit.</summary>
    public Vector3 collisionWorldPos;

    public Vector3 touchPoint;

    public string collisionName = "";
}
