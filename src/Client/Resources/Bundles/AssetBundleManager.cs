using Engine;

namespace ResManager;

/// <summary>
/// Owns the catalogue of all resources and the bundles that are loaded. A bundle is unloaded when neither code nor a scene object
/// needs it any more. Main thread only.
/// </summary>
public static partial class AssetBundleManager
{
    private static readonly PerGame<BundleState> Current = new(() => new BundleState());

    private static BundleState CurrentState => Current.Value;

    /// <summary>The catalogue, read from the asset lists on first use.</summary>
    private static AssetCatalogue Catalogue => CurrentState.Catalogue ?? ReadCatalogue();

    /// <summary>Adds a pattern by which short names become full ones, "Assets/Resources/?". False when it is there already.</summary>
    public static bool AddFullPath(string pattern, bool front)
    {
        pattern = pattern.ToLowerInvariant();
        if (CurrentState.FullPaths.Contains(pattern))
            return false;
        CurrentState.FullPaths.Insert(front ? 0 : CurrentState.FullPaths.Count, pattern);
        CurrentState.Catalogue = null; // short names may mean something else from now on
        return true;
    }

    public static string PathNormalize(string path) => path.ToLowerInvariant().Replace('\\', '/');

    /// <summary>Adds what a language brought. Nothing happens before the catalogue is first used: it will then read all lists.</summary>
    public static void RefreshInitConfig(List<AssetInfo> bundles) => CurrentState.Catalogue?.Add(bundles);

    /// <summary>Adds the bundles of the language in use, unless it is the one that came with the package.</summary>
    public static void CheckAddNowLanAbFileItem()
    {
        if (!ResourceLoad.checkLanguageIsUseBase() && ResourceLoad.GetNowUseLanguageAssetInfo() is { } list)
            RefreshInitConfig(list.allAssetBundles);
    }

    /// <summary>An asset list, found by name. One that is not there is empty.</summary>
    public static AssetTotalInfo GetLocalAssetInfo(string fileName = PathConst.ASSET_INFO_FILE_NAME) =>
        ResourceLoad.ReadRecord<AssetTotalInfo>(fileName) ?? new AssetTotalInfo();

    /// <summary>The full name of a resource, or null. A name that begins with "assets/" is taken for a full one.</summary>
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

    private sealed class BundleState
    {
        public AssetCatalogue? Catalogue { get; set; }

        public List<string> FullPaths { get; } = [];

        public Dictionary<string, AssetBundleInfo> Loaded { get; } = [];

        public PreloadTasks Tasks { get; } = new();

        public Queue<string> UnloadCandidates { get; } = [];

        public HashSet<string> PinnedBundles { get; } = [];
    }
}
