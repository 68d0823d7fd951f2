using Engine;

namespace Desktop;

/// <summary>
/// What the graphics card holds of the game's assets: taken over when first drawn, let go when destroyed or not drawn for a while.
/// </summary>
internal sealed class CardStore<TAsset, THeld>(Func<TAsset, THeld> takeOver) : IDisposable
    where TAsset : Asset
    where THeld : IDisposable
{
    private const int FramesKept = 600;

    private readonly Dictionary<TAsset, Entry> entries = [];
    private readonly List<TAsset> leaving = [];

    public THeld Get(TAsset asset)
    {
        if (!entries.TryGetValue(asset, out var entry))
            entries[asset] = entry = new Entry(takeOver(asset));
        entry.LastUse = Time.Frames;
        return entry.Held;
    }

    public void Sweep()
    {
        foreach (var (asset, entry) in entries)
            if (asset.IsDestroyed || entry.LastUse < Time.Frames - FramesKept)
                leaving.Add(asset);
        foreach (var asset in leaving)
        {
            entries[asset].Held.Dispose();
            entries.Remove(asset);
        }
        leaving.Clear();
    }

    public void Dispose()
    {
        foreach (var entry in entries.Values)
            entry.Held.Dispose();
        entries.Clear();
    }

    private sealed class Entry(THeld held)
    {
        public THeld Held { get; } = held;

        public long LastUse { get; set; }
    }
}
