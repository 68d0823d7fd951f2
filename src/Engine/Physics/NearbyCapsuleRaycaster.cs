using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>
/// The capsules around a point, collected once and then used for several horizontal ray casts.
/// An instance can be reused for any number of soldiers.
/// </summary>
public sealed class NearbyCapsuleRaycaster
{
    private readonly CollisionCircles groundCircles = new();

    public int Count => groundCircles.Count;

    /// <summary>
    /// Collects the capsules that are now on the given layers and overlap a circle with the radius <paramref name="range"/>.
    /// </summary>
    public void Collect(Vector3 centre, float range, int layerMask)
    {
        groundCircles.Clear();
        var point = centre.ToGround();
        foreach (var layer in Game.Current.Physics.Capsules.InLayers(layerMask))
            layer.FindNear(point, point, range).CollectTouching(point, range, groundCircles);
    }

    /// <summary>
    /// Whether a horizontal line hits any of the collected capsules, and which it hits first, like <see cref="Physics.CastOnGround"/>. The
    /// whole line must be within the collected range.
    /// </summary>
    public bool Cast(Vector3 from, Vector3 to, out RayHit hit)
    {
        var raycast = new NearestCapsuleRaycast(from, to);
        raycast.Test(groundCircles.All);
        return raycast.TryHit(out hit);
    }

    /// <summary>
    /// Casts several horizontal rays from one point. Writes to <paramref name="hits"/> for each ray the first of the collected capsules
    /// that it hits, or null.
    /// </summary>
    /// <param name="directions">Unit vectors.</param>
    public void CastFan(Vector3 from, ReadOnlySpan<Vector2> directions, float length, Span<CapsuleCollider?> hits)
    {
        var capsules = Game.Current.Physics.Capsules;
        for (var first = 0; first < directions.Length; first += CollisionCircles.Lanes)
        {
            var x = Vector256<float>.Zero;
            var z = Vector256<float>.Zero;
            var count = Math.Min(CollisionCircles.Lanes, directions.Length - first);
            for (var lane = 0; lane < count; lane++)
            {
                var here = Vector256.Equals(Vector256<int>.Indices, Vector256.Create(lane)).AsSingle();
                x |= here & Vector256.Create(directions[first + lane].X);
                z |= here & Vector256.Create(directions[first + lane].Y);
            }
            var numbers = groundCircles.CastFan(from.ToGround(), x, z, length);
            for (var lane = 0; lane < count; lane++)
                hits[first + lane] = numbers[lane] < 0 ? null : capsules[numbers[lane]];
        }
    }
}
