using System.Numerics;

namespace Engine;

/// <summary>
/// The circles under all capsules, layer by layer. A capsule changes its layer at once; where the capsules of a layer stand is read when
/// a fixed step first asks for it.
/// </summary>
internal sealed class CapsuleLayers
{
    private const int Count = 32;

    private readonly Circles[] layers = [.. Enumerable.Range(0, Count).Select(_ => new Circles())];
    private readonly (long Frame, long Step)[] readIn = new (long, long)[Count];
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
        var layer = layers[capsule.Owner.Layer];
        capsule.Filed = (layer, layer.Count);
        layer.Add(number, capsule.OnGround, capsule.WorldRadius);
    }

    public void Remove(CapsuleCollider capsule)
    {
        var (layer, index) = capsule.Filed;
        numbered[layer[layer.Count - 1]]!.Filed = (layer, index);
        numbered[layer[index]] = null;
        freeNumbers.Push(layer[index]);
        layer.RemoveAt(index);
    }

    public Walk On(int layerMask) => new(this, (uint)layerMask);

    private Circles Read(int number)
    {
        var layer = layers[number];
        if (readIn[number] == (Time.Frames, Time.Steps + 1))
            return layer;
        readIn[number] = (Time.Frames, Time.Steps + 1);
        for (var i = 0; i < layer.Count; i++)
        {
            var capsule = numbered[layer[i]]!;
            layer.Move(i, capsule.OnGround, capsule.WorldRadius);
        }
        return layer;
    }

    /// <summary>Goes over the layers of a mask.</summary>
    public struct Walk(CapsuleLayers all, uint left)
    {
        public Circles Current { get; private set; } = null!;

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
}
