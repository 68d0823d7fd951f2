using System.Numerics;

namespace GameHost;

/// <summary>A tap on the map that no object took for itself.</summary>
public sealed class SlgTouchInfo
{
    /// <summary>Where it was, in the measure of the interface.</summary>
    public Vector2 collisionScreenPos;

    /// <summary>Where the object stands that was hit.</summary>
    public Vector3 collisionWorldPos;

    public Vector3 touchPoint;

    public string collisionName = "";
}
