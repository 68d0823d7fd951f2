using System.Numerics;

namespace Engine;

/// <summary>A line across a band; <paramref name="Along"/> says how far along it lies, 0 to 1.</summary>
public readonly record struct RibbonSection(Vector3 Left, Vector3 Right, uint Rgba, float Along)
{
    /// <summary>A line of a band that shows the camera its broad side on its way in <paramref name="direction"/>.</summary>
    public static RibbonSection CreateFacing(BillboardViewer viewer, Vector3 middle, Vector3 direction, float width, uint rgba, float along)
    {
        var side = Vector3.Cross(direction, middle - viewer.Position).Normalized() * (width / 2f);
        return new RibbonSection(middle - side, middle + side, rgba, along);
    }
}
