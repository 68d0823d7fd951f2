using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lightning between two soldiers. It stays in its last position when either of them no longer exists.</summary>
public sealed class UVChainLightning : LightningLine
{
    public SceneObject? start, target;

    /// <summary>Heights of the two ends above the soldiers' positions.</summary>
    public float yOffset_Start, yOffset_End;

    public float displacement { get => Displacement; set => Displacement = value; }

    public float detail { get => Detail; set => Detail = value; }

    protected override void PlaceEnds()
    {
        if (start.Exists() && target.Exists())
            (Start, End) = (start.Position + Vector3.UnitY * yOffset_Start, target.Position + Vector3.UnitY * yOffset_End);
    }
}
