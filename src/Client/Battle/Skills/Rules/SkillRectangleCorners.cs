using System.Numerics;

namespace GameHost;

/// <summary>
/// The corners of the rectangle that a skill covers. Skills encode its size in one number: 305 is 3 cells wide and 5 long.
/// </summary>
public readonly struct SkillRectangleCorners
{
    private const int WidthFactor = 100;

    public SkillRectangleCorners(int rect, Vector3 point, Quaternion rotation, CollectionAnchors anchor)
    {
        var cell = BattleSkillsManager.Instance.GridSize;
        var (wide, deep) = SidesOf(rect);
        var halfWidth = Vector3.Transform(Vector3.UnitX, rotation) * (wide * cell / 2f);
        var length = Vector3.Transform(Vector3.UnitZ, rotation) * (deep * cell);
        var near = anchor == CollectionAnchors.Center ? point - length / 2f : point;
        NearLeft = near - halfWidth;
        NearRight = near + halfWidth;
        Centre = near + length / 2f;
        (FarLeft, FarRight) = (NearLeft + length, NearRight + length);
    }

    public Vector3 NearLeft { get; }

    public Vector3 NearRight { get; }

    public Vector3 FarLeft { get; }

    public Vector3 FarRight { get; }

    public Vector3 Centre { get; }

    /// <summary>
    /// Whether the value of a skill's field <c>_rect</c> describes a rectangle. Values up to 100 mean that the area is a circle.
    /// </summary>
    public static bool IsRectangle(int rect) => rect > WidthFactor;

    public static (int Width, int Length) SidesOf(int rect) => Math.DivRem(rect, WidthFactor);
}
