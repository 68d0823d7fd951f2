using Engine;

namespace ResManager;

/// <summary>A bundle that is loaded or being loaded, and who needs it.</summary>
public sealed class AssetBundleInfo(string name, string path)
{
    private readonly Dictionary<string, Asset> m_loaded = [];
    private readonly List<string> m_waitPreloadList = [];
    private readonly List<IOperation> m_requestList = [];
    private LoadOperation<Bundle>? m_bundleCreateRequest;
    private Bundle? m_assetBundle;

    public string abName { get; } = name;

    /// <summary>Held by code: by loads that were not released yet, by preloads.</summary>
    public int m_refCount { get; private set; }

    /// <summary>Held by scene objects.</summary>
    public int m_useCount { get; private set; }

    /// <summary>The bundles that this one needs.</summary>
    public IReadOnlyList<AssetBundleInfo> Dependencies { get; set; } = [];

    public void LoadBundle(bool preload)
    {
        if (preload)
            m_bundleCreateRequest = Bundle.OpenAsync(path);
        else
            m_assetBundle = Bundle.Open(path);
    }

    public Asset? LoadAsset(string assetPath, Type type)
    {
        if (m_loaded.TryGetValue(assetPath, out var known))
            return type.IsInstanceOfType(known) ? known : null;
        if (m_assetBundle is null)
            Log.Warning("尚未加载assetbundle");
        else if (m_assetBundle.Load(assetPath, type) is { } loaded)
            return m_loaded[assetPath] = loaded;
        else
            Log.Warning($"不存在的资源 :{assetPath}");
        return null;
    }

    /// <summary>Has an asset loaded in the background, as soon as this bundle and those it depends on are there.</summary>
    public void Preload(string assetPath)
    {
        if (!m_loaded.ContainsKey(assetPath))
            m_waitPreloadList.Add(assetPath);
    }

    /// <summary>Has all assets loaded in the background; does nothing while the bundle itself is still being loaded.</summary>
    public void PreloadAll()
    {
        if (m_bundleCreateRequest is null && m_assetBundle is not null)
            m_waitPreloadList.AddRange(m_assetBundle.Paths);
    }

    /// <summary>Waits for the bundle and those it depends on, if they are still being loaded.</summary>
    public void CancelAsyncAndLoadAB()
    {
        TakeBundle();
        foreach (var bundle in Dependencies)
            bundle.TakeBundle();
    }

    /// <summary>Whether everything is there that was to be loaded in the background.</summary>
    public bool IsPreloadDone()
    {
        if (IsPreloadBundle() || Dependencies.Any(d => d.IsPreloadBundle()))
            return false;
        BeginPreloads();
        if (m_requestList.Exists(r => !r.IsDone))
            return false;
        m_requestList.Clear();
        return true;
    }

    public void Retain() => m_refCount++;

    public void Release() => m_refCount--;

    public void AddUse() => m_useCount++;

    public void SubUse() => m_useCount--;

    /// <summary>Neither code nor scene objects hold it; another bundle may still need it.</summary>
    public bool IsUnused() => m_requestList.Count == 0 && m_useCount == 0 && m_refCount == 0 && m_bundleCreateRequest is null;

    /// <summary>Unloads the bundle with all that was loaded from it.</summary>
    public void Dispose() => m_assetBundle?.Close();

    /// <summary>Whether the bundle itself is still being loaded.</summary>
    private bool IsPreloadBundle()
    {
        if (m_bundleCreateRequest is { IsDone: true })
            TakeBundle();
        return m_bundleCreateRequest is not null;
    }

    private void TakeBundle()
    {
        if (m_bundleCreateRequest is null)
            return;
        m_assetBundle = m_bundleCreateRequest.Result;
        m_bundleCreateRequest = null;
    }

    private void BeginPreloads()
    {
        if (m_assetBundle is not null)
            m_requestList.AddRange(m_waitPreloadList.Select(p => m_assetBundle.LoadAsync(p, typeof(Asset))));
        else if (m_waitPreloadList.Count > 0)
            Log.Warning("尚未加载assetbundle");
        m_waitPreloadList.Clear();
    }
}
