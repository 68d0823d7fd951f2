using Engine;

namespace ResManager;

/// <summary>Location of a resource: its path inside a bundle, and the bundle's name.</summary>
public readonly record struct FileItem(string path, string assetBundleName);

/// <summary>All resources of the asset lists by name.</summary>
/// <param name="patterns">
/// Patterns that turn short names into full ones, such as "assets/resources/?". The first that finds a resource wins.
/// </param>
internal sealed class AssetCatalogue(IReadOnlyList<string> patterns)
{
    private readonly Dictionary<string, AssetInfo> assetInfoDic = [];
    private readonly Dictionary<string, FileItem> fileDic = [];

    /// <summary>
    /// Cache of full resource names, by the short names for which they were found. The game requests the same ones repeatedly.
    /// </summary>
    private readonly Dictionary<string, string> fullNames = [];

    /// <summary>Adds the bundles of a list. Known names are skipped, so a language cannot replace a base bundle.</summary>
    public void Add(List<AssetInfo> bundles)
    {
        fullNames.Clear();
        fileDic.EnsureCapacity(fileDic.Count + bundles.Sum(b => b.resources.Count));
        foreach (var bundle in bundles)
            if (assetInfoDic.TryAdd(bundle.bundleName, bundle))
                AddResources(bundle);
    }

    public AssetInfo? Bundle(string name) => assetInfoDic.GetValueOrDefault(name);

    public FileItem? File(string fullName) => fileDic.TryGetValue(fullName, out var file) ? file : null;

    /// <summary>Returns the full name of the resource that has this short name; null if there is none.</summary>
    public string? FullName(string name)
    {
        if (fullNames.TryGetValue(name, out var known))
            return known;
        var found = Candidates(name).FirstOrDefault(fileDic.ContainsKey);
        if (found is not null)
            fullNames[name] = found;
        return found;
    }

    /// <summary>The full names of all resources in a folder, in the order of the lists.</summary>
    public List<string> Folder(string name) => Candidates(name).Select(ResourcesIn).FirstOrDefault(f => f.Count > 0) ?? [];

    private static string FullNameOf(AssetResource resource) =>
        resource.ResourceName.EndsWith(".lua", StringComparison.Ordinal) ? resource.ResourceName[..^".lua".Length] : resource.ResourceName;

    private void AddResources(AssetInfo bundle)
    {
        foreach (var resource in bundle.resources)
            if (!fileDic.TryAdd(FullNameOf(resource), new FileItem(resource.ResourcePath, bundle.bundleName)))
                Log.Info($"repeat filename {FullNameOf(resource)}");
    }

    private IEnumerable<string> Candidates(string name)
    {
        name = AssetBundleManager.PathNormalize(name);
        return patterns.Select(p => p.Replace("?", name));
    }

    private List<string> ResourcesIn(string folder) =>
    [
        .. assetInfoDic.Values.SelectMany(b => b.resources)
            .Where(r => r.ResourcePath.LastIndexOf('/') == folder.Length && r.ResourcePath.StartsWith(folder, StringComparison.Ordinal))
            .Select(FullNameOf),
    ];
}
