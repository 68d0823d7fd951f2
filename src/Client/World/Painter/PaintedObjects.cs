using System.Numerics;
using Engine;

namespace DORSK.Tools;

/// <summary>An object that was painted onto a map.</summary>
public sealed class IsometricObject : Component
{
    public IsometricObjectType type;
    public SpriteRenderer? spriteRenderer;
    public bool IsOnGround = true;

    public enum IsometricObjectType { Ground, Object, UnderGround, CameraCollider, CustomPrefab }
}

public sealed class IsometricObjectRoot : Component
{
    public List<IsometricObject> objects = [], editingObjects = [];

    /// <summary>Removes the tool's markers from everything below this object; the painted objects stay.</summary>
    public void RemoveIsometricObjectComponent()
    {
        foreach (var mark in Owner.GetInSubtree<IsometricObject>().ToArray())
            Game.Current.Objects.DestroyNow(mark);
    }

    public void Destroy() => Game.Current.Objects.DestroyNow(this);
}

/// <summary>The part of a map that can be painted.</summary>
public sealed class EditorAreaBound : Component
{
    public Vector2 bound;
    public float halfWidth, halfHeight;
    public Vector3 topLeft, bottomLeft, topRight, bottomRight, areaPos;

    public float HalfWidth => halfWidth;

    public float HalfHeight => halfHeight;
}

// Markers by which the tool finds its objects.

public sealed class MyGrids : Component;

public sealed class MyTerrain : Component;

public sealed class NodeEditRoot : Component;

public sealed class RootObject : Component;
