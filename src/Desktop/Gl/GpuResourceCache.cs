/*
 * Maps each asset to its uploaded copy, which the cache owns. Get uploads on a miss and stamps the
 * entry with the current frame; ReleaseUnused, which the owner has to call now and then, disposes
 * entries by that stamp. Callers should therefore ask Get again at each use and not keep or
 * dispose the result.
 */
using Engine;

namespace Desktop;

/// <summary>
/// Graphics card copies of the game's assets: uploaded at their first use, released when the asset is destroyed or has not been drawn
/// for <see cref="MaxUnusedFrames"/>.
/// </summary>
internal sealed class GpuResourceCache<TAsset, TResource>(Func<TAsset, TResource> upload) : IDisposable
    where TAsset : Asset
    where TResource : IDisposable
{
    private const int MaxUnusedFrames = 600;

    private readonly Dictionary<TAsset, CachedGpuResource> cachedResources = [];
    private readonly List<TAsset> unused = [];

    public TResource Get(TAsset asset)
    {
        if (!cachedResources.TryGetValue(asset, out var cachedResource))
            cachedResources[asset] = cachedResource = new CachedGpuResource(upload(asset));
        cachedResource.LastUse = Time.Frames;
        return cachedResource.Resource;
    }

    public void ReleaseUnused()
    {
        // An asset last used exactly 600 frames ago stays: at frame 1,000, a last use of 400 is
        // kept and 399 is released.
        foreach (var (asset, cachedResource) in cachedResources)
            if (asset.IsDestroyed || cachedResource.LastUse < Time.Frames - MaxUnusedFrames)
                unused.Add(asset);
        foreach (var asset in unused)
        {
            cachedResources[asset].Resource.Dispose();
            cachedResources.Remove(asset);
        }
        // Emptied for the next call, which would otherwise look up entries that are already gone.
        unused.Clear();
    }

    public void Dispose()
    {
        foreach (var cachedResource in cachedResources.Values)
            cachedResource.Resource.Dispose();
        cachedResources.Clear();
    }

    private sealed class CachedGpuResource(TResource resource)
    {
        public TResource Resource { get; } = resource;

        public long LastUse { get; set; }
    }
}
