using Engine;

namespace ResManager;

/// <summary>A bundle that is loaded or being loaded, with its reference counts.</summary>
public sealed class AssetBundleInfo(string name, string path)
{
    private readonly Dictionary<string, Asset> loaded = [];
    private readonly List<string> waitPreloadList = [];
    private readonly List<IWaitableOperation> requestList = [];
    private LoadOperation<AssetBundle>? bundleCreateRequest;
    private AssetBundle? assetBundle;

    public string abName { get; } = name;

    /// <summary>References held by code: unreleased loads, and preloads.</summary>
    public int m_refCount { get; private set; }

    /// <summary>References held by scene objects.</summary>
    public int m_useCount { get; private set; }

    /// <summary>The bundles whose assets this bundle uses. They must be loaded together with it.</summary>
    public IReadOnlyList<AssetBundleInfo> Dependencies { get; set; } = [];

    public void LoadBundle(bool preload)
    {
        if (preload)
            bundleCreateRequest = AssetBundle.OpenAsync(path);
        else
            assetBundle = AssetBundle.Open(path);
    }

    public Asset? LoadAsset(string assetPath, Type type)
    {
        if (loaded.TryGetValue(assetPath, out var known))
            return type.IsInstanceOfType(known) ? known : null;
        if (assetBundle is null)
            Log.Warning("尚未加载assetbundle");
        else if (assetBundle.Load(assetPath, type) is { } loaded)
            return this.loaded[assetPath] = loaded;
        else
            Log.Warning($"不存在的资源 :{assetPath}");
        return null;
    }

    /// <summary>Loads an asset in the background, when this bundle and its dependencies are ready.</summary>
    public void Preload(string assetPath)
    {
        if (!loaded.ContainsKey(assetPath))
            waitPreloadList.Add(assetPath);
    }

    /// <summary>Loads all assets in the background. Does nothing if the bundle itself is not loaded yet.</summary>
    public void PreloadAll()
    {
        if (bundleCreateRequest is null && assetBundle is not null)
            waitPreloadList.AddRange(assetBundle.Paths);
    }

    /// <summary>Blocks until the bundle and its dependencies are loaded.</summary>
    public void CancelAsyncAndLoadAB()
    {
        OnBundleLoaded();
        foreach (var bundle in Dependencies)
            bundle.OnBundleLoaded();
    }

    /// <summary>Whether all background loading has finished. Also starts the loading of assets, so it must be polled.</summary>
    public bool IsPreloadDone()
    {
        if (IsPreloadBundle() || Dependencies.Any(d => d.IsPreloadBundle()))
            return false;
        BeginPreloads();
        if (requestList.Exists(r => !r.IsDone))
            return false;
        requestList.Clear();
        return true;
    }

    public void Retain() => m_refCount++;

    public void Release() => m_refCount--;

    public void AddUse() => m_useCount++;

    public void SubUse() => m_useCount--;

    /// <summary>True if neither code nor a scene object uses the bundle. Another bundle may still depend on it.</summary>
    public bool IsUnused() => requestList.Count == 0 && m_useCount == 0 && m_refCount == 0 && bundleCreateRequest is null;

    /// <summary>Unloads the bundle and all assets that were loaded from it.</summary>
    public void Dispose() => assetBundle?.Close();

    /// <summary>Whether the bundle itself is still being loaded.</summary>
    private bool IsPreloadBundle()
    {
        if (bundleCreateRequest is { IsDone: true })
            OnBundleLoaded();
        return bundleCreateRequest is not null;
    }

    private void OnBundleLoaded()
    {
        if (bundleCreateRequest is null)
            return;
        assetBundle = bundleCreateRequest.Result;
        bundleCreateRequest = null;
    }

    private void BeginPreloads()
    {
        if (assetBundle is not null)
            requestList.AddRange(waitPreloadList.Select(p => assetBundle.LoadAsync(p, typeof(Asset))));
        else if (waitPreloadList.Count > 0)
            Log.Warning("尚未加载assetbundle");
        waitPreloadList.Clear();
    }
}
