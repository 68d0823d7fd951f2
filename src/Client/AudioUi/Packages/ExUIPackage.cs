using Engine;
using ResManager;

namespace GameHost;

/// <summary>Loads interface packages by name, with their dependencies, and removes them some seconds after their last use.</summary>
public static partial class ExUIPackage
{
    private const string TableName = "UI/PackageData";
    private const float CheckInterval = 5f;

    private static readonly PerGame<UiPackageRegistry> Current = new(() => new UiPackageRegistry());

    private static UiPackageRegistry CurrentState => Current.Value;

    /// <summary>
    /// Loads a package and its dependencies. Each call must be matched by an <see cref="UnloadPackage"/>. Unknown names are ignored.
    /// </summary>
    public static void LoadPackage(string pkgName)
    {
        foreach (var package in WithDependencies(pkgName))
        {
            package.RefCount++;
            if (CurrentState.Added.Add(package.pkgId))
                AddPackage(package);
        }
    }

    public static void UnloadPackage(string pkgName)
    {
        var packages = WithDependencies(pkgName);
        foreach (var package in packages)
            package.RefCount = Math.Max(0, package.RefCount - 1);
        if (packages.Count > 0)
            Game.Current.Timers.Add(CheckInterval, 0, ClearUiResNow);
    }

    /// <summary>Removes the unused packages immediately.</summary>
    public static void ClearUiResNow()
    {
        var unused = CurrentState.Added.Where(id => CurrentState.PackagesById[id].RefCount == 0).ToArray();
        if (unused.Length == 0)
            Game.Current.Timers.Remove(ClearUiResNow);
        foreach (var id in unused)
        {
            UiPackage.Remove(id);
            CurrentState.Added.Remove(id);
        }
    }

    /// <summary>
    /// Clears the table of packages and the counts of all loads. The next load reads the table again. The toolkit keeps each package until
    /// that is loaded again.
    /// </summary>
    public static void ClearAllData()
    {
        Game.Current.Timers.Remove(ClearUiResNow);
        CurrentState.IdsByName.Clear();
        CurrentState.PackagesById.Clear();
        CurrentState.Added.Clear();
    }

    /// <summary>Reads the table of packages and sets up the toolkit, unless that has been done already.</summary>
    /// <exception cref="System.Text.Json.JsonException">The table is not valid.</exception>
    /// <exception cref="ArgumentException">The table contains a name or an id twice.</exception>
    public static void LazyInitData()
    {
        if (CurrentState.IdsByName.Count > 0 || ResourceLoad.LoadTextAsset(TableName, bAfterRemove: true) is not { } file)
            return;
        if (RecordJsonSerializer.Read<AvailableUiPackageList>(file.Bytes).target is not { } packages)
            return;
        CurrentState.PackagesById = packages.ToDictionary(p => p.pkgId);
        CurrentState.IdsByName = packages.ToDictionary(p => p.pkgName, p => p.pkgId);
        InitUiToolkit();
    }

    /// <summary>The URL of an item.</summary>
    public static string CreateExtensionUrl(string pkgName, string itemName) => UiPackage.AddressOf(pkgName, itemName);

    public static void LogLoadedPackage()
    {
        foreach (var package in CurrentState.PackagesById.Values.Where(p => p.RefCount > 0))
            Log.Info($"包 {package.pkgName} 正在被引用。个数 {package.RefCount}");
    }

    private static void AddPackage(ExPackageDataItem package)
    {
        var name = string.Format(AppConst.UiBundleStandardName, package.publishName).ToLowerInvariant();
        if (AssetBundleManager.GetUiAssetBundle(name) is { } bundle)
            UiPackage.Add(bundle);
        else
            Log.Error($"ab包：{package.publishName}不存在，请检查！");
    }

    /// <summary>Returns the package with this name and all packages that it depends on, each once; empty for an unknown name.</summary>
    private static List<ExPackageDataItem> WithDependencies(string pkgName)
    {
        LazyInitData();
        var found = new List<ExPackageDataItem>();
        if (CurrentState.IdsByName.TryGetValue(pkgName, out var start))
            Visit(start);
        return found;

        void Visit(string id)
        {
            if (!CurrentState.PackagesById.TryGetValue(id, out var package) || found.Contains(package))
                return;
            found.Add(package);
            package.relations.ForEach(Visit);
        }
    }

    private sealed class UiPackageRegistry
    {
        public Dictionary<string, string> IdsByName { get; set; } = [];

        public Dictionary<string, ExPackageDataItem> PackagesById { get; set; } = [];

        /// <summary>Ids of the interface packages that have been added to the interface toolkit, and must not be added again.</summary>
        public HashSet<string> Added { get; } = [];

        public List<Font> Fonts { get; } = [];
    }
}
