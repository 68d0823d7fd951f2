using System.Numerics;

namespace GameHost;

/// <summary>The angles, in degrees from his facing, at which a soldier looks around.</summary>
internal sealed class RayFan(float[] offsets)
{
    /// <summary>The directions for one who faces along z.</summary>
    private readonly Vector2[] turns = [.. offsets.Select(offset => YawMath.Rotate(Vector2.UnitY, offset))];

    public int Count => offsets.Length;

    public float this[int ray] => offsets[ray];

    public ReadOnlySpan<Vector2> DirectionsAround(Vector2 facing, Span<Vector2> directions)
    {
        for (var ray = 0; ray < turns.Length; ray++)
            directions[ray] = facing * turns[ray].Y + YawMath.RightOf(facing) * turns[ray].X;
        return directions;
    }
}
