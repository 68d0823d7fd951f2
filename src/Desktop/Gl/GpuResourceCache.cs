using Engine;

namespace Desktop;

/// <summary>
/// What the graphics card holds of the game's assets: taken over when first drawn, let go when destroyed or not drawn for a while.
/// </summary>
internal sealed class GpuResourceCache<TAsset, THeld>(Func<TAsset, THeld> takeOver) : IDisposable
    where TAsset : Asset
    where THeld : IDisposable
{
    private const int MaxUnusedFrames = 600;

    private readonly Dictionary<TAsset, CachedResource> cachedResources = [];
    private readonly List<TAsset> unused = [];

    public THeld Get(TAsset asset)
    {
        if (!cachedResources.TryGetValue(asset, out var cachedResource))
            cachedResources[asset] = cachedResource = new CachedResource(takeOver(asset));
        cachedResource.LastUse = Time.Frames;
        return cachedResource.Resource;
    }

    public void ReleaseUnused()
    {
        foreach (var (asset, cachedResource) in cachedResources)
            if (asset.IsDestroyed || cachedResource.LastUse < Time.Frames - MaxUnusedFrames)
                unused.Add(asset);
        foreach (var asset in unused)
        {
            cachedResources[asset].Resource.Dispose();
            cachedResources.Remove(asset);
        }
        unused.Clear();
    }

    public void Dispose()
    {
        foreach (var cachedResource in cachedResources.Values)
            cachedResource.Resource.Dispose();
        cachedResources.Clear();
    }

    private sealed class CachedResource(THeld held)
    {
        public THeld Resource { get; } = held;

        public long LastUse { get; set; }
    }
}
