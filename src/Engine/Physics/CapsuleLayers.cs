using System.Numerics;

namespace Engine;

/// <summary>
/// The circles under all capsules, layer by layer. A capsule changes its layer at once; where the capsules of a layer stand is read when
/// a fixed step first asks for it.
/// </summary>
internal sealed class CapsuleLayers
{
    private const int Count = 32;

    private readonly Circles<CapsuleCollider>[] layers = [.. Enumerable.Range(0, Count).Select(_ => new Circles<CapsuleCollider>())];
    private readonly (long Frame, long Step)[] readIn = new (long, long)[Count];

    public void Add(CapsuleCollider capsule)
    {
        var layer = layers[capsule.Owner.Layer];
        capsule.Filed = (layer, layer.Count);
        layer.Add(capsule, capsule.OnGround, capsule.WorldRadius);
    }

    public static void Remove(CapsuleCollider capsule)
    {
        var (layer, index) = capsule.Filed;
        layer[layer.Count - 1].Filed = (layer, index);
        layer.RemoveAt(index);
    }

    public Walk On(int layerMask) => new(this, (uint)layerMask);

    private Circles<CapsuleCollider> Read(int number)
    {
        var layer = layers[number];
        if (readIn[number] == (Time.Frames, Time.Steps + 1))
            return layer;
        readIn[number] = (Time.Frames, Time.Steps + 1);
        for (var i = 0; i < layer.Count; i++)
            layer.Move(i, layer[i].OnGround, layer[i].WorldRadius);
        return layer;
    }

    /// <summary>Goes over the layers of a mask.</summary>
    public struct Walk(CapsuleLayers all, uint left)
    {
        public Circles<CapsuleCollider> Current { get; private set; } = null!;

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
