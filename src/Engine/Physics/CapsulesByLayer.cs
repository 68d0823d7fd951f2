using System.Numerics;

namespace Engine;

/// <summary>
/// The circles of all capsules on the ground, by layer. A change of layer applies at once. Positions are read once per fixed step, at the
/// first query of the layer.
/// </summary>
internal sealed class CapsulesByLayer
{
    private const int Count = 32;

    private readonly PhysicsLayerCapsules[] layers = [.. Enumerable.Range(0, Count).Select(_ => new PhysicsLayerCapsules())];
    private readonly List<CapsuleCollider?> capsules = [];
    private readonly Stack<int> freeNumbers = [];

    /// <summary>The capsule with the number of a circle; null if it was removed. Numbers are reused.</summary>
    public CapsuleCollider? this[int number] => capsules[number];

    public void Add(CapsuleCollider capsule)
    {
        if (!freeNumbers.TryPop(out var number))
        {
            number = capsules.Count;
            capsules.Add(null);
        }
        capsules[number] = capsule;
        var groundCircles = layers[capsule.Owner.Layer].GetForChange();
        capsule.LayerEntry = (capsule.Owner.Layer, groundCircles.Count);
        groundCircles.Add(number, capsule.GroundPosition, capsule.WorldRadius);
    }

    public void Remove(CapsuleCollider capsule)
    {
        var (layer, index) = capsule.LayerEntry;
        var groundCircles = layers[layer].GetForChange();
        capsules[groundCircles[groundCircles.Count - 1]]!.LayerEntry = (layer, index);
        capsules[groundCircles[index]] = null;
        freeNumbers.Push(groundCircles[index]);
        groundCircles.RemoveAt(index);
    }

    public LayerMaskEnumerator InLayers(int layerMask) => new(this, (uint)layerMask);

    private BroadPhase ReadLayer(int number)
    {
        var layer = layers[number];
        if (layer.LastRead != (Time.Frames, Time.Steps + 1))
            UpdateLayer(layer);
        return layer.GetSorted();
    }

    private void UpdateLayer(PhysicsLayerCapsules layer)
    {
        layer.LastRead = (Time.Frames, Time.Steps + 1);
        var groundCircles = layer.GetForChange();
        for (var i = 0; i < groundCircles.Count; i++)
        {
            var capsule = capsules[groundCircles[i]]!;
            groundCircles.Move(i, capsule.GroundPosition, capsule.WorldRadius);
        }
    }

    /// <summary>Enumerates the layers in a mask.</summary>
    public struct LayerMaskEnumerator(CapsulesByLayer all, uint left)
    {
        public BroadPhase Current { get; private set; } = null!;

        public readonly LayerMaskEnumerator GetEnumerator() => this;

        public bool MoveNext()
        {
            if (left == 0)
                return false;
            Current = all.ReadLayer(BitOperations.TrailingZeroCount(left));
            left &= left - 1;
            return true;
        }
    }

    /// <summary>The circles of one layer, sorted at the first query after a change.</summary>
    private sealed class PhysicsLayerCapsules
    {
        private readonly CollisionCircles groundCircles = new();
        private readonly BroadPhase broadPhase = new();
        private bool isSorted;

        public (long Frame, long Step) LastRead { get; set; }

        public CollisionCircles GetForChange()
        {
            isSorted = false;
            return groundCircles;
        }

        public BroadPhase GetSorted()
        {
            if (!isSorted)
                broadPhase.Fill(groundCircles);
            isSorted = true;
            return broadPhase;
        }
    }
}
