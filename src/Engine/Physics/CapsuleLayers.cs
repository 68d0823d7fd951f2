using System.Numerics;

namespace Engine;

/// <summary>
/// The circles of all capsules on the ground, by layer. A change of layer applies at once. Positions are read once per fixed step, at the
/// first query of the layer.
/// </summary>
internal sealed class CapsuleLayers
{
    private const int Count = 32;

    private readonly CapsuleLayer[] layers = [.. Enumerable.Range(0, Count).Select(_ => new CapsuleLayer())];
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
        var circleBatch = layers[capsule.Owner.Layer].GetForChange();
        capsule.LayerEntry = (capsule.Owner.Layer, circleBatch.Count);
        circleBatch.Add(number, capsule.GroundPosition, capsule.WorldRadius);
    }

    public void Remove(CapsuleCollider capsule)
    {
        var (layer, index) = capsule.LayerEntry;
        var circleBatch = layers[layer].GetForChange();
        capsules[circleBatch[circleBatch.Count - 1]]!.LayerEntry = (layer, index);
        capsules[circleBatch[index]] = null;
        freeNumbers.Push(circleBatch[index]);
        circleBatch.RemoveAt(index);
    }

    public LayerEnumerator InLayers(int layerMask) => new(this, (uint)layerMask);

    private BroadPhase ReadLayer(int number)
    {
        var layer = layers[number];
        if (layer.LastRead != (Time.Frames, Time.Steps + 1))
            UpdateLayer(layer);
        return layer.GetSorted();
    }

    private void UpdateLayer(CapsuleLayer layer)
    {
        layer.LastRead = (Time.Frames, Time.Steps + 1);
        var circleBatch = layer.GetForChange();
        for (var i = 0; i < circleBatch.Count; i++)
        {
            var capsule = capsules[circleBatch[i]]!;
            circleBatch.Move(i, capsule.GroundPosition, capsule.WorldRadius);
        }
    }

    /// <summary>Enumerates the layers in a mask.</summary>
    public struct LayerEnumerator(CapsuleLayers all, uint left)
    {
        public BroadPhase Current { get; private set; } = null!;

        public readonly LayerEnumerator GetEnumerator() => this;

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
    private sealed class CapsuleLayer
    {
        private readonly CircleBatch circleBatch = new();
        private readonly BroadPhase broadPhase = new();
        private bool isSorted;

        public (long Frame, long Step) LastRead { get; set; }

        public CircleBatch GetForChange()
        {
            isSorted = false;
            return circleBatch;
        }

        public BroadPhase GetSorted()
        {
            if (!isSorted)
                broadPhase.Fill(circleBatch);
            isSorted = true;
            return broadPhase;
        }
    }
}
