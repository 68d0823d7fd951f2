using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Positions, rotations and scales of a figure's parts when a screen shows it. Each list has one entry per part and may be shorter.
/// </summary>
public sealed class SkinModelParam : Component
{
    public SceneObject[] TransformList = [];
    public Vector3[] PositionList = [], RotationList = [], ScaleList = [];

    public void SetModelPos()
    {
        foreach (var (part, position) in TransformList.Zip(PositionList))
            part.LocalPosition = position;
        foreach (var (part, degrees) in TransformList.Zip(RotationList))
            part.LocalEulerAngles = degrees;
        foreach (var (part, scale) in TransformList.Zip(ScaleList))
            part.LocalScale = scale;
    }
}
