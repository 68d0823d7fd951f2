using System.Numerics;

namespace Engine;

/// <summary>
/// The circles under all capsules, layer by layer. A capsule changes its layer at once; where the capsules of a layer stand is read when
/// a fixed step first asks for it.
/// </summary>
internal sealed class CapsuleLayers
{
    private const int Count = 32;

    private readonly Layer[] layers = [.. Enumerable.Range(0, Count).Select(_ => new Layer())];
    private readonly List<CapsuleCollider?> numbered = [];
    private readonly Stack<int> freeNumbers = [];

    /// <summary>The capsule that a circle's number stands for; null when it has gone.</summary>
    public CapsuleCollider? this[int number] => numbered[number];

    public void Add(CapsuleCollider capsule)
    {
        if (!freeNumbers.TryPop(out var number))
        {
            number = numbered.Count;
            numbered.Add(null);
        }
        numbered[number] = capsule;
        var circles = layers[capsule.Owner.Layer].Change();
        capsule.Filed = (capsule.Owner.Layer, circles.Count);
        circles.Add(number, capsule.OnGround, capsule.WorldRadius);
    }

    public void Remove(CapsuleCollider capsule)
    {
        var (layer, index) = capsule.Filed;
        var circles = layers[layer].Change();
        numbered[circles[circles.Count - 1]]!.Filed = (layer, index);
        numbered[circles[index]] = null;
        freeNumbers.Push(circles[index]);
        circles.RemoveAt(index);
    }

    public Walk On(int layerMask) => new(this, (uint)layerMask);

    private Strips Read(int number)
    {
        var layer = layers[number];
        if (layer.ReadIn != (Time.Frames, Time.Steps + 1))
            Follow(layer);
        return layer.Sorted();
    }

    private void Follow(Layer layer)
    {
        layer.ReadIn = (Time.Frames, Time.Steps + 1);
        var circles = layer.Change();
        for (var i = 0; i < circles.Count; i++)
        {
            var capsule = numbered[circles[i]]!;
            circles.Move(i, capsule.OnGround, capsule.WorldRadius);
        }
    }

    /// <summary>Goes over the layers of a mask.</summary>
    public struct Walk(CapsuleLayers all, uint left)
    {
        public Strips Current { get; private set; } = null!;

        public readonly Walk GetEnumerator() => this;

        public bool MoveNext()
        {
            if (left == 0)
                return false;
            Current = all.Read(BitOperations.TrailingZeroCount(left));
            left &= left - 1;
            return true;
        }
    }

    /// <summary>Its circles are sorted anew at the first question after a change.</summary>
    private sealed class Layer
    {
        private readonly Circles circles = new();
        private readonly Strips strips = new();
        private bool isSorted;

        public (long Frame, long Step) ReadIn { get; set; }

        public Circles Change()
        {
            isSorted = false;
            return circles;
        }

        public Strips Sorted()
        {
            if (!isSorted)
                strips.Fill(circles);
            isSorted = true;
            return strips;
        }
    }
}
