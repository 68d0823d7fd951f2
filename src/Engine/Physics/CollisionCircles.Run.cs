using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine;

internal sealed partial class CollisionCircles
{
    /// <summary>
    /// A range of circles, from one index up to but not including another. Queries may also include up to seven circles after the last.
    /// </summary>
    public readonly struct Run(CollisionCircles all, int start, int end)
    {
        /// <summary>
        /// Finds the first circle that a ray enters within a maximum distance. Returns the number of the circle's owner and the distance to
        /// it, or −1 and the maximum distance if there is none.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public (int Number, float Distance) Cast(Vector2 from, Vector2 direction, float distance)
        {
            var nearest = -1;
            var alongX = Vector256.Create(direction.X);
            var alongZ = Vector256.Create(direction.Y);
            for (var first = start; first < end; first += Lanes)
            {
                var (x, z, radius) = all.Load(first, from);
                var enters = EntryDistances(x, z, radius, alongX, alongZ);
                var reached = IsWithinRange(enters, Vector256.Create(distance)) & all.OccupiedLanes(first);
                for (var lanes = reached.ExtractMostSignificantBits(); lanes != 0;)
                {
                    var lane = BitOperations.TrailingZeroCount(lanes);
                    (nearest, distance) = (all.numbers[first + lane], enters[lane]);
                    lanes &= Vector256.LessThan(enters, Vector256.Create(distance)).ExtractMostSignificantBits();
                }
            }
            return (nearest, distance);
        }

        /// <summary>
        /// Finds all circles in this range that overlap the circle at an index, and adds a pair of owner numbers for each.
        /// Tests eight circles at a time, without branches, which the processor could not predict here.
        /// </summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void CollectOverlaps(int index, OverlapPairBuffer found)
        {
            var number = all[index];
            var centre = all.CentreOf(index);
            var radius = all.RadiusOf(index);
            for (var first = start; first < end; first += Lanes)
            {
                var chosen = all.FindTouching(first, centre, radius);
                var others = Vector256.ShuffleNative(Vector256.LoadUnsafe(ref all.numbers[first]), CompactingPermutations[chosen]);
                found.Add(number, others, BitOperations.PopCount(chosen));
            }
        }

        /// <summary>Copies all circles in this range that overlap the circle with the given centre and radius to another list.</summary>
        public void CollectTouching(Vector2 centre, float radius, CollisionCircles found)
        {
            found.EnsureCapacity(found.Count + end - start + Lanes);
            for (var first = start; first < end; first += Lanes)
            {
                var chosen = all.FindTouching(first, centre, radius);
                var (order, at) = (CompactingPermutations[chosen], found.Count);
                Vector256.ShuffleNative(Vector256.LoadUnsafe(ref all.xs[first]), order).StoreUnsafe(ref found.xs[at]);
                Vector256.ShuffleNative(Vector256.LoadUnsafe(ref all.zs[first]), order).StoreUnsafe(ref found.zs[at]);
                Vector256.ShuffleNative(Vector256.LoadUnsafe(ref all.radii[first]), order).StoreUnsafe(ref found.radii[at]);
                Vector256.ShuffleNative(Vector256.LoadUnsafe(ref all.numbers[first]), order).StoreUnsafe(ref found.numbers[at]);
                found.Count += BitOperations.PopCount(chosen);
            }
        }
    }
}
