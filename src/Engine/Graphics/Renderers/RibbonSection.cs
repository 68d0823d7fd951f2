using System.Numerics;

namespace Engine;

/// <summary>A cross-section of a ribbon; <paramref name="Along"/> is its position along the ribbon, 0 to 1.</summary>
public readonly record struct RibbonSection(Vector3 Left, Vector3 Right, uint Rgba, float Along)
{
    /// <summary>
    /// Creates a cross-section of a ribbon around a middle point. The ribbon runs in the given direction and turns
    /// its flat side to the viewer.
    /// </summary>
    public static RibbonSection CreateFacing(
        BillboardViewpoint viewpoint, Vector3 middle, Vector3 direction, float width, uint rgba, float along)
    {
        var side = Vector3.Cross(direction, middle - viewpoint.Position).Normalized() * (width / 2f);
        return new RibbonSection(middle - side, middle + side, rgba, along);
    }
}
