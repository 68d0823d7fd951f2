using Engine;

namespace ResManager;

/// <summary>Where a resource is: its path inside a bundle, and the bundle.</summary>
public readonly record struct FileItem(string path, string assetBundleName);

/// <summary>All resources by name, as the asset lists give them.</summary>
internal sealed class AssetCatalogue
{
    private readonly Dictionary<string, AssetInfo> m_assetInfoDic = [];
    private readonly Dictionary<string, FileItem> m_fileDic = [];
    private readonly Dictionary<string, List<string>> m_dirDic = [];

    /// <summary>Takes in the bundles of a list. One that is known stays as it is: a language cannot replace a base bundle.</summary>
    public void Add(List<AssetInfo> bundles)
    {
        m_fileDic.EnsureCapacity(m_fileDic.Count + bundles.Sum(b => b.resources.Count));
        foreach (var bundle in bundles)
        {
            if (!m_assetInfoDic.TryAdd(bundle.bundleName, bundle))
                continue;
            foreach (var resource in bundle.resources)
                Add(resource, bundle.bundleName);
        }
    }

    public AssetInfo? Bundle(string name) => m_assetInfoDic.GetValueOrDefault(name);

    public FileItem? File(string name) => m_fileDic.TryGetValue(name, out var file) ? file : null;

    public bool Contains(string name) => m_fileDic.ContainsKey(name);

    /// <summary>The names in a folder, in the order of the lists; null for no such folder.</summary>
    public List<string>? Folder(string path) => m_dirDic.GetValueOrDefault(path);

    private void Add(AssetResource resource, string bundle)
    {
        var name = resource.ResourceName;
        if (name.EndsWith(".lua", StringComparison.Ordinal))
            name = name[..^".lua".Length];
        if (!m_fileDic.TryAdd(name, new FileItem(resource.ResourcePath, bundle)))
            Log.Info($"repeat filename {name}");
        var folder = resource.ResourcePath.AsSpan(0, Math.Max(0, resource.ResourcePath.LastIndexOf('/')));
        var folders = m_dirDic.GetAlternateLookup<ReadOnlySpan<char>>();
        if (!folders.TryGetValue(folder, out var names))
            folders[folder] = names = [];
        names.Add(name);
    }
}
