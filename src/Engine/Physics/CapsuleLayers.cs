using System.Numerics;

namespace Engine;

/// <summary>
/// The circles under all capsules, layer by layer. A capsule changes its layer at once; where the capsules of a layer stand is read when
/// a fixed step first asks for it.
/// </summary>
internal sealed class CapsuleLayers
{
    private const int Count = 32;

    private readonly CapsuleLayer[] layers = [.. Enumerable.Range(0, Count).Select(_ => new CapsuleLayer())];
    private readonly List<CapsuleCollider?> capsules = [];
    private readonly Stack<int> freeNumbers = [];

    /// <summary>The capsule that a circle's number stands for; null when it has gone.</summary>
    public CapsuleCollider? this[int number] => capsules[number];

    public void Add(CapsuleCollider capsule)
    {
        if (!freeNumbers.TryPop(out var number))
        {
            number = capsules.Count;
            capsules.Add(null);
        }
        capsules[number] = capsule;
        var circleBatch = layers[capsule.Owner.Layer].Change();
        capsule.LayerEntry = (capsule.Owner.Layer, circleBatch.Count);
        circleBatch.Add(number, capsule.OnGround, capsule.WorldRadius);
    }

    public void Remove(CapsuleCollider capsule)
    {
        var (layer, index) = capsule.LayerEntry;
        var circleBatch = layers[layer].Change();
        capsules[circleBatch[circleBatch.Count - 1]]!.LayerEntry = (layer, index);
        capsules[circleBatch[index]] = null;
        freeNumbers.Push(circleBatch[index]);
        circleBatch.RemoveAt(index);
    }

    public Walk InLayers(int layerMask) => new(this, (uint)layerMask);

    private BroadPhase ReadLayer(int number)
    {
        var layer = layers[number];
        if (layer.LastRead != (Time.Frames, Time.Steps + 1))
            UpdateLayer(layer);
        return layer.Sorted();
    }

    private void UpdateLayer(CapsuleLayer layer)
    {
        layer.LastRead = (Time.Frames, Time.Steps + 1);
        var circleBatch = layer.Change();
        for (var i = 0; i < circleBatch.Count; i++)
        {
            var capsule = capsules[circleBatch[i]]!;
            circleBatch.Move(i, capsule.OnGround, capsule.WorldRadius);
        }
    }

    /// <summary>Goes over the layers of a mask.</summary>
    public struct Walk(CapsuleLayers all, uint left)
    {
        public BroadPhase Current { get; private set; } = null!;

        public readonly Walk GetEnumerator() => this;

        public bool MoveNext()
        {
            if (left == 0)
                return false;
            Current = all.ReadLayer(BitOperations.TrailingZeroCount(left));
            left &= left - 1;
            return true;
        }
    }

    /// <summary>Its circles are sorted anew at the first question after a change.</summary>
    private sealed class CapsuleLayer
    {
        private readonly CircleBatch circleBatch = new();
        private readonly BroadPhase broadPhase = new();
        private bool isSorted;

        public (long Frame, long Step) LastRead { get; set; }

        public CircleBatch Change()
        {
            isSorted = false;
            return circleBatch;
        }

        public BroadPhase Sorted()
        {
            if (!isSorted)
                broadPhase.Fill(circleBatch);
            isSorted = true;
            return broadPhase;
        }
    }
}
