using Engine;
using GameHost;

namespace ResManager;

/// <summary>
/// Checks the update folder against its asset lists at every start: scripts by their hashes, all else by its length, and by its hash too
/// when there is reason to. A file that is not as listed counts as absent: the package's takes its place until the updater has fetched it
/// again, which it does in the same start.
/// </summary>
internal static class InstalledFileVerifier
{
    /// <summary>Lies in the update folder while the game runs, and stays there after a run that failed or was cut off.</summary>
    private static string RunningMarkerPath => InFolder("running");

    private static string Folder => ResourceLoad.GetUpdateResPath();

    /// <summary>At the start, before anything is loaded.</summary>
    public static void CheckAtStartup()
    {
        try
        {
            ResourceLoad.MakePath();
            CheckAll(hasFailed: File.Exists(RunningMarkerPath));
            File.WriteAllBytes(RunningMarkerPath, []);
            Game.Current.Application.Quitting += OnQuitting;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Failure("the check of the installed files", exception);
        }
    }

    /// <summary>
    /// Whether the files of the update folder and those of the package, which may be another by now, make up the set that was installed.
    /// </summary>
    public static bool AreConsistent()
    {
        var packaged = Read(InPackage(PathConst.ASSET_INFO_FILE_NAME)) ?? new AssetTotalInfo();
        var list = Read(InFolder(PathConst.ASSET_INFO_FILE_NAME)) ?? packaged;
        return !ResourceLoad.GetLocalAppInfo().isUnfinished && FilesOf(list).All(file => MatchesList(file, packaged));
    }

    /// <summary>The names of all files of the language packs. Each pack is a set of its own.</summary>
    public static List<string> OfLanguages() =>
    [
        .. LanguageRecords()
            .SelectMany(record => FilesOf(Read(InFolder(ListOf(record))) ?? new AssetTotalInfo())
                .Select(file => file.bundleName).Append(ListOf(record)).Append(record))
            .Distinct().Where(name => File.Exists(InFolder(name))),
    ];

    private static void OnQuitting()
    {
        if (Facade.AppGameManager?.Get<CrashReporter>() is not { Count: > 0 } && File.Exists(RunningMarkerPath))
            File.Delete(RunningMarkerPath);
    }

    private static void CheckAll(bool hasFailed)
    {
        Check(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME, PathConst.ASSET_INFO_FILE_NAME, hasFailed);
        foreach (var record in LanguageRecords())
            Check(ResourceLoad.GetLanguageInfo(record), record, ListOf(record), hasFailed);
        FileUtils.Instance.PurgeCachedEntries();
    }

    /// <summary>The names of the languages' version records.</summary>
    private static IEnumerable<string> LanguageRecords() =>
        Directory.GetFiles(Folder, $"*_{PathConst.LANG_INFO_FILE_NAME}").Select(file => Path.GetFileName(file));

    /// <summary>The name of the asset list that belongs to a language's version record.</summary>
    private static string ListOf(string record) => record.Replace(PathConst.LANG_INFO_FILE_NAME, PathConst.LANG_ASSET_INFO_FILE_NAME);

    private static void Check(AppInfo record, string recordFile, string listFile, bool hasFailed)
    {
        var list = Read(InFolder(listFile));
        var isListDamaged = list is null && File.Exists(InFolder(listFile));
        var isInDoubt = hasFailed || isListDamaged || record.isUnfinished;
        if (list is null && !isInDoubt)
            return;
        var packaged = Read(InPackage(listFile)) ?? new AssetTotalInfo();
        list ??= Read(InPackage(listFile)) ?? new AssetTotalInfo();
        var faulty = FilesOf(list).Where(file => (isInDoubt || !IsSizeValid(file)) && !MatchesList(file, packaged)).ToList();
        if (faulty.Count == 0 && !isListDamaged)
            return;
        record.isUnfinished = true;
        ResourceLoad.SaveLocalAppInfo(record, recordFile);
        foreach (var file in faulty)
            RemoveDamaged(file, list, packaged);
        ResourceLoad.SaveJson(list, InFolder(listFile));
    }

    /// <summary>To read all bundles would hold up every start. Scripts are small, and one wrong letter in them spoils the game.</summary>
    private static bool IsSizeValid(AssetInfo file) => !file.bundleName.StartsWith("lua/")
        && new FileInfo(InFolder(file.bundleName)) is { Exists: true } found && found.Length == file.fileSize;

    private static bool MatchesList(AssetInfo file, AssetTotalInfo packaged) => File.Exists(InFolder(file.bundleName))
        ? AssetInfo.HashOf(File.ReadAllBytes(InFolder(file.bundleName))) == file.hash
        : packaged.Find(file.bundleName)?.hash == file.hash;

    private static void RemoveDamaged(AssetInfo file, AssetTotalInfo list, AssetTotalInfo packaged)
    {
        var name = file.bundleName;
        Log.Warning($"\"{name}\" is not as it was installed.");
        if (File.Exists(InFolder(name)))
            File.Delete(InFolder(name));
        list.ListFor(name).Remove(file);
        if (packaged.Find(name) is not { } original)
            return;
        list.ListFor(name).Add(original);
        // A database cannot be opened inside the package.
        if (packaged.allDbAsset.Contains(original) && FileUtils.Instance.GetDataFromFile(InPackage(name)) is { } database)
            ResourceLoad.SaveFile(database, InFolder(name));
    }

    /// <summary>Null for a list that is missing or makes no sense. Only a language's may be empty.</summary>
    private static AssetTotalInfo? Read(string path)
    {
        var list = ResourceLoad.ReadRecord<AssetTotalInfo>(path);
        if (list is null || !AssetTotalInfo.Categories.All(folder => list.ListFor(folder)?.All(file => IsIn(folder, file)) == true))
            return null;
        return FilesOf(list).Any() || Path.GetFileName(path) != PathConst.ASSET_INFO_FILE_NAME ? list : null;
    }

    private static bool IsIn(string folder, AssetInfo? file) =>
        file is { bundleName: { } name, resources: not null, depends: not null }
        && name.StartsWith(folder) && SafePath.Join(Folder, name) is not null;

    private static IEnumerable<AssetInfo> FilesOf(AssetTotalInfo list) => AssetTotalInfo.Categories.SelectMany(list.ListFor);

    private static string InFolder(string name) => $"{Folder}/{name}";

    private static string InPackage(string name) => $"{ResourceLoad.GetPackageResPath()}/{name}";
}
