using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A flat line that looks for the nearest capsule on its way.</summary>
/// <remarks>It is made thousands of times in a step; inlined, and of plain numbers, it never leaves the processor's registers.</remarks>
internal struct GroundLine
{
    private readonly Vector3 from, way;
    private readonly float length;
    private float distance;
    private int nearest = -1;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public GroundLine(Vector3 from, Vector3 to)
    {
        (this.from, way) = (from, to - from);
        distance = length = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Meet(Circles.Run circles)
    {
        var (found, at) = circles.Cast(new Vector2(from.X, from.Z), new Vector2(way.X, way.Z) / length, distance);
        (nearest, distance) = (found >= 0 ? found : nearest, at);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly bool TryHit(out RayHit hit)
    {
        var met = nearest < 0 ? null : Game.Current.Physics.Capsules[nearest];
        hit = met is null ? default : new RayHit(met, from + way * (distance / length), distance);
        return met is not null;
    }
}
