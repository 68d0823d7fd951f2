using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Something that stands on a battlefield: its local position and Euler angles.</summary>
public abstract class BattlefieldPropPlacement
{
    public float x;
    public float y;
    public float z;
    public float rx;
    public float ry;
    public float rz;

    /// <summary>Moves an object here.</summary>
    internal virtual void Place(SceneObject piece) =>
        (piece.LocalPosition, piece.LocalEulerAngles) = (new Vector3(x, y, z), new(rx, ry, rz));

    /// <summary>A new instance of a template, standing here below <paramref name="parent"/>; null when there is no such template.</summary>
    internal SceneObject? Instantiate(string? template, SceneObject parent)
    {
        if (string.IsNullOrEmpty(template) || ResourceLoad.LoadPrefab(template) is not { } piece)
            return null;
        piece.Parent = parent;
        Place(piece);
        return piece;
    }
}
