using Engine;

namespace ResManager;

/// <summary>
/// Manages the catalogue of all resources and the loaded bundles. A bundle is unloaded when neither code nor a scene object uses it. Main
/// thread only.
/// </summary>
public static partial class AssetBundleManager
{
    private static readonly PerGame<AssetBundleManagerRuntimeState> Current = new(() => new AssetBundleManagerRuntimeState());

    private static AssetBundleManagerRuntimeState CurrentState => Current.Value;

    /// <summary>
    /// Index of all resources: the full name of each, and the bundle that contains it. It is built from the asset lists on first use.
    /// </summary>
    private static AssetCatalogue Catalogue => CurrentState.Catalogue ?? ReadCatalogue();

    /// <summary>
    /// Adds a pattern that turns short names into full ones, such as "Assets/Resources/?". Returns false if it exists already.
    /// </summary>
    public static bool AddFullPath(string pattern, bool front)
    {
        pattern = pattern.ToLowerInvariant();
        if (CurrentState.FullPaths.Contains(pattern))
            return false;
        CurrentState.FullPaths.Insert(front ? 0 : CurrentState.FullPaths.Count, pattern);
        CurrentState.Catalogue = null; // short names may resolve differently now
        return true;
    }

    public static string PathNormalize(string path) => path.ToLowerInvariant().Replace('\\', '/');

    /// <summary>Adds the bundles of a language. Does nothing before the first use of the catalogue, which reads all asset lists.</summary>
    public static void RefreshInitConfig(List<AssetInfo> bundles) => CurrentState.Catalogue?.Add(bundles);

    /// <summary>Adds the bundles of the current language, unless it is the package's own.</summary>
    public static void CheckAddNowLanAbFileItem()
    {
        if (!ResourceLoad.checkLanguageIsUseBase() && ResourceLoad.GetNowUseLanguageAssetInfo() is { } list)
            RefreshInitConfig(list.allAssetBundles);
    }

    /// <summary>Reads an asset list by its file name. A missing list is empty.</summary>
    public static AssetTotalInfo GetLocalAssetInfo(string fileName = PathConst.ASSET_INFO_FILE_NAME) =>
        ResourceLoad.ReadRecord<AssetTotalInfo>(fileName) ?? new AssetTotalInfo();

    /// <summary>The full name of a resource, or null if there is none. Names that begin with "assets/" are already full.</summary>
    public static string? FindFullName(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        return name.StartsWith("assets/", StringComparison.Ordinal) ? name : Catalogue.FullName(name);
    }

    public static bool IsExistResource(string fullName) => Catalogue.File(fullName) is not null;

    /// <summary>The full names of all resources in a folder.</summary>
    public static IReadOnlyList<string> GetAllFileInDir(string folder) => Catalogue.Folder(folder);

    private static AssetCatalogue ReadCatalogue()
    {
        var catalogue = CurrentState.Catalogue = new AssetCatalogue(CurrentState.FullPaths);
        catalogue.Add(GetLocalAssetInfo().allAssetBundles);
        CheckAddNowLanAbFileItem();
        return catalogue;
    }

    private sealed class AssetBundleManagerRuntimeState
    {
        public AssetCatalogue? Catalogue { get; set; }

        public List<string> FullPaths { get; } = [];

        public Dictionary<string, AssetBundleInfo> Loaded { get; } = [];

        public PreloadTaskPoller Tasks { get; } = new();

        public Queue<string> UnloadCandidates { get; } = [];

        public HashSet<string> PinnedBundles { get; } = [];
    }
}
