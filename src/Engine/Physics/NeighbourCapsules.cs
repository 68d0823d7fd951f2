using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// The capsules around a soldier, gathered once for a whole fan of flat rays. One instance can serve everybody in turn.
/// </summary>
public sealed class NeighbourCapsules
{
    private readonly CircleBatch circleBatch = new();

    public int Count => circleBatch.Count;

    /// <summary>Takes the capsules that are on these layers now and reach nearer to a point than <paramref name="range"/>.</summary>
    public void Collect(Vector3 centre, float range, int layerMask)
    {
        circleBatch.Clear();
        var point = centre.ToGround();
        foreach (var layer in Game.Current.Physics.Capsules.InLayers(layerMask))
            layer.FindNear(point, point, range).CollectTouching(point, range, circleBatch);
    }

    /// <summary>As <see cref="Physics.CastOnGround"/>, for a line that stays within the range.</summary>
    public bool Cast(Vector3 from, Vector3 to, out RayHit hit)
    {
        var ray = new GroundRay(from, to);
        ray.Test(circleBatch.All);
        return ray.TryHit(out hit);
    }

    /// <summary>Casts rays from one point, many at once, and tells for each the capsule that it meets first, or null.</summary>
    /// <param name="directions">Each of length 1.</param>
    public void CastFan(Vector3 from, ReadOnlySpan<Vector2> directions, float length, Span<CapsuleCollider?> hits)
    {
        var capsules = Game.Current.Physics.Capsules;
        for (var first = 0; first < directions.Length; first += CircleBatch.Lanes)
        {
            var (x, z, count) = (Vector256<float>.Zero, Vector256<float>.Zero, Math.Min(CircleBatch.Lanes, directions.Length - first));
            for (var lane = 0; lane < count; lane++)
            {
                var here = Vector256.Equals(Vector256<int>.Indices, Vector256.Create(lane)).AsSingle();
                x |= here & Vector256.Create(directions[first + lane].X);
                z |= here & Vector256.Create(directions[first + lane].Y);
            }
            var numbers = circleBatch.CastFan(from.ToGround(), x, z, length);
            for (var lane = 0; lane < count; lane++)
                hits[first + lane] = numbers[lane] < 0 ? null : capsules[numbers[lane]];
        }
    }
}
