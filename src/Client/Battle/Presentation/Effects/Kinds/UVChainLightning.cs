using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lightning between two soldiers. It stays where it last was when one of them is gone.</summary>
public sealed class UVChainLightning : LightningLine
{
    public SceneObject? start, target;

    /// <summary>How high above the two it begins and ends.</summary>
    public float yOffset_Start, yOffset_End;

    public float displacement { get => Displacement; set => Displacement = value; }

    public float detail { get => Detail; set => Detail = value; }

    protected override void OnFrame()
    {
        if (start.Exists() && target.Exists())
            (Start, End) = (start.Position + Vector3.UnitY * yOffset_Start, target.Position + Vector3.UnitY * yOffset_End);
    }
}
