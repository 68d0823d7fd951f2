using System.Numerics;
using Engine;

namespace Vrk.Editor;

/// <summary>The painting tool's cursor on a map.</summary>
public class NodeBehavior : Component
{
    /// <summary>The object that snaps to the grid.</summary>
    public SceneObject? snaper;

    /// <summary>Bit mask of the layers that can be painted on.</summary>
    public int paintMask;

    public MeshRenderer? terrainMesh;

    public Vector3 PainterPosition
    {
        get => snaper?.Position ?? default;
        set => snaper?.Position = value;
    }
}
