using System.Numerics;
using Engine;

namespace Vrk.Editor;

/// <summary>The painting tool's pointer on a map.</summary>
public class NodeBehavior : Component
{
    /// <summary>What snaps to the grid.</summary>
    public SceneObject? snaper;

    /// <summary>The layers that can be painted on, one bit each.</summary>
    public int paintMask;

    public MeshRenderer? terrainMesh;

    public Vector3 PainterPosition
    {
        get => snaper?.Position ?? default;
        set => snaper?.Position = value;
    }
}
