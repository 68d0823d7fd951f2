using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A horizontal ray that finds the nearest capsule. Call <see cref="Test"/> for each group of circles, then <see cref="TryHit"/>.
/// </summary>
/// <remarks>Thousands are created per step. Inlined and made of plain numbers, a ray stays in the processor's registers.</remarks>
internal struct NearestCapsuleRaycast
{
    private readonly Vector3 from, direction;
    private readonly float length;
    private float distance;
    private int nearest = -1;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public NearestCapsuleRaycast(Vector3 from, Vector3 to)
    {
        (this.from, direction) = (from, to - from);
        distance = length = MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void Test(CollisionCircles.Run circles)
    {
        var (found, at) = circles.Cast(new Vector2(from.X, from.Z), new Vector2(direction.X, direction.Z) / length, distance);
        (nearest, distance) = (found >= 0 ? found : nearest, at);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public readonly bool TryHit(out RayHit hit)
    {
        var met = nearest < 0 ? null : Game.Current.Physics.Capsules[nearest];
        hit = met is null ? default : new RayHit(met, from + direction * (distance / length), distance);
        return met is not null;
    }
}
