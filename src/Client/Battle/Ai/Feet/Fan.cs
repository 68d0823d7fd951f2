using System.Numerics;

namespace GameHost;

/// <summary>The angles, in degrees from his facing, at which a soldier looks around.</summary>
internal sealed class Fan(float[] offsets)
{
    /// <summary>The directions for one who faces along z.</summary>
    private readonly Vector2[] turns = [.. offsets.Select(offset => Yaw.Turned(Vector2.UnitY, offset))];

    public int Count => offsets.Length;

    public float this[int ray] => offsets[ray];

    public ReadOnlySpan<Vector2> Around(Vector2 facing, Span<Vector2> directions)
    {
        for (var ray = 0; ray < turns.Length; ray++)
            directions[ray] = facing * turns[ray].Y + Yaw.RightOf(facing) * turns[ray].X;
        return directions;
    }
}
