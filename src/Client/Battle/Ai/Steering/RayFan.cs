using System.Numerics;

namespace GameHost;

/// <summary>A fan of rays, given by their angles in degrees from the unit's facing.</summary>
internal sealed class RayFan(float[] offsets)
{
    /// <summary>Directions of the rays relative to the unit, where (0, 1) is straight ahead.</summary>
    private readonly Vector2[] localDirections = [.. offsets.Select(offset => YawMath.Rotate(Vector2.UnitY, offset))];

    public int Count => offsets.Length;

    public float this[int ray] => offsets[ray];

    /// <summary>
    /// Calculates the directions of all rays for a unit that faces in this direction. Stores them in <paramref name="directions"/> and
    /// returns them.
    /// </summary>
    public ReadOnlySpan<Vector2> DirectionsAround(Vector2 facing, Span<Vector2> directions)
    {
        for (var ray = 0; ray < localDirections.Length; ray++)
            directions[ray] = facing * localDirections[ray].Y + YawMath.RightOf(facing) * localDirections[ray].X;
        return directions;
    }
}
