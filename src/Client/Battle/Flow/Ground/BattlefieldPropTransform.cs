using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Local position and Euler angles of an object on a battlefield.</summary>
public abstract class BattlefieldPropTransform
{
    public float x;
    public float y;
    public float z;
    public float rx;
    public float ry;
    public float rz;

    /// <summary>Applies this placement to an object.</summary>
    internal virtual void Place(SceneObject piece) =>
        (piece.LocalPosition, piece.LocalEulerAngles) = (new Vector3(x, y, z), new(rx, ry, rz));

    /// <summary>
    /// Creates an object from a template, as a child of <paramref name="parent"/>, with the position and rotation of this record. Null when
    /// the template does not exist.
    /// </summary>
    internal SceneObject? Instantiate(string? template, SceneObject parent)
    {
        if (string.IsNullOrEmpty(template) || ResourceLoad.LoadPrefab(template) is not { } piece)
            return null;
        piece.Parent = parent;
        Place(piece);
        return piece;
    }
}
