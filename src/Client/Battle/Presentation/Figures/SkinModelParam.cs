using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>How the parts of a figure stand when a screen shows it. Each list has one entry for each part, as far as it goes.</summary>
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
