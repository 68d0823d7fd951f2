using Engine;
using GameHost;

namespace ResManager;

/// <summary>
/// Compares the update folder with its asset lists at each start: scripts by their hashes and other files by size. All hashes are compared
/// after a crash, an interrupted update or damage to a list. A file that does not match is removed, and the package's file is used until
/// the updater has downloaded it again, which it does in the same start.
/// </summary>
internal static class InstalledFileVerifier
{
    /// <summary>
    /// Path of an empty file that exists while the game is running. If it exists at the start, the last run had errors or was killed, and
    /// all files are checked more thoroughly.
    /// </summary>
    private static string RunningMarkerPath => UpdatePathOf("running");

    private static string Folder => ResourceLoad.GetUpdateResPath();

    /// <summary>
    /// Checks all installed files, and removes those that are damaged, so that they are downloaded again. Then creates the file that marks
    /// the game as running. Must run before any resource is loaded.
    /// </summary>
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
    /// Returns whether the files of the installed update and of the game's package together are what the asset list describes. They are not
    /// if the package was replaced by another version after the update.
    /// </summary>
    public static bool AreConsistent()
    {
        var packaged = Read(PackagePathOf(PathConst.ASSET_INFO_FILE_NAME)) ?? new AssetTotalInfo();
        var list = Read(UpdatePathOf(PathConst.ASSET_INFO_FILE_NAME)) ?? packaged;
        return !ResourceLoad.GetLocalAppInfo().isUnfinished && FilesOf(list).All(file => MatchesList(file, packaged));
    }

    /// <summary>
    /// Returns the names of all files that belong to installed language packs. These are updated separately from the game's own files.
    /// </summary>
    public static List<string> FindLanguageFiles() =>
    [
        .. LanguageRecords()
            .SelectMany(record => FilesOf(Read(UpdatePathOf(AssetListNameFor(record))) ?? new AssetTotalInfo())
                .Select(file => file.bundleName).Append(AssetListNameFor(record)).Append(record))
            .Distinct().Where(name => File.Exists(UpdatePathOf(name))),
    ];

    private static void OnQuitting()
    {
        if (Facade.AppGameManager?.Get<UnexpectedErrorReporter>() is not { Count: > 0 } && File.Exists(RunningMarkerPath))
            File.Delete(RunningMarkerPath);
    }

    private static void CheckAll(bool hasFailed)
    {
        Check(ResourceLoad.GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME, PathConst.ASSET_INFO_FILE_NAME, hasFailed);
        foreach (var record in LanguageRecords())
            Check(ResourceLoad.GetLanguageInfo(record), record, AssetListNameFor(record), hasFailed);
        FileUtils.Instance.PurgeCachedEntries();
    }

    /// <summary>Returns the file names of the version records of all installed language packs.</summary>
    private static IEnumerable<string> LanguageRecords() =>
        Directory.GetFiles(Folder, $"*_{PathConst.LANG_INFO_FILE_NAME}").Select(file => Path.GetFileName(file));

    /// <summary>Returns the file name of a language pack's asset list, given that of its version record.</summary>
    private static string AssetListNameFor(string record) =>
        record.Replace(PathConst.LANG_INFO_FILE_NAME, PathConst.LANG_ASSET_INFO_FILE_NAME);

    private static void Check(AppInfo record, string recordFile, string listFile, bool hasFailed)
    {
        var list = Read(UpdatePathOf(listFile));
        var isListDamaged = list is null && File.Exists(UpdatePathOf(listFile));
        var comparesHashes = hasFailed || isListDamaged || record.isUnfinished;
        if (list is null && !comparesHashes)
            return;
        var packaged = Read(PackagePathOf(listFile)) ?? new AssetTotalInfo();
        list ??= Read(PackagePathOf(listFile)) ?? new AssetTotalInfo();
        var damaged = FilesOf(list).Where(file => (comparesHashes || !IsSizeValid(file)) && !MatchesList(file, packaged)).ToList();
        if (damaged.Count == 0 && !isListDamaged)
            return;
        record.isUnfinished = true;
        ResourceLoad.SaveLocalAppInfo(record, recordFile);
        // The list describes the previous package if this one was built or installed after the update.
        var outdated = damaged.Count(file => IsOutdated(file, packaged));
        if (outdated > 0)
            Log.Info($"Files of the game's package that are newer than the installed update: {outdated}. They are used.");
        foreach (var file in damaged)
            RemoveDamaged(file, list, packaged);
        ResourceLoad.SaveJson(list, UpdatePathOf(listFile));
    }

    /// <summary>
    /// Returns whether a file has the size in the asset list, which is enough for most files: computing all hashes would delay each start.
    /// Always false for scripts, so that their hashes are compared, because they are small and a single wrong byte breaks the game.
    /// </summary>
    private static bool IsSizeValid(AssetInfo file) => !file.bundleName.StartsWith("lua/")
        && new FileInfo(UpdatePathOf(file.bundleName)) is { Exists: true } found && found.Length == file.fileSize;

    private static bool MatchesList(AssetInfo file, AssetTotalInfo packaged) => File.Exists(UpdatePathOf(file.bundleName))
        ? AssetInfo.HashOf(File.ReadAllBytes(UpdatePathOf(file.bundleName))) == file.hash
        : packaged.Find(file.bundleName)?.hash == file.hash;

    /// <summary>Whether a file that does not match the list comes from the game's package, and so was replaced with it.</summary>
    private static bool IsOutdated(AssetInfo file, AssetTotalInfo packaged) =>
        !File.Exists(UpdatePathOf(file.bundleName)) && packaged.Find(file.bundleName) is not null;

    /// <summary>
    /// Deletes a damaged file and removes it from the asset list, so that it is downloaded again. If the game's package contains the file
    /// too, that version is entered in the list and used until then.
    /// </summary>
    private static void RemoveDamaged(AssetInfo file, AssetTotalInfo list, AssetTotalInfo packaged)
    {
        var name = file.bundleName;
        if (!IsOutdated(file, packaged))
            Log.Warning($"\"{name}\" is missing or damaged. It will be downloaded again.");
        if (File.Exists(UpdatePathOf(name)))
            File.Delete(UpdatePathOf(name));
        list.ListFor(name).Remove(file);
        if (packaged.Find(name) is not { } original)
            return;
        list.ListFor(name).Add(original);
        // Databases cannot be opened inside the package.
        if (packaged.allDbAsset.Contains(original) && FileUtils.Instance.GetDataFromFile(PackagePathOf(name)) is { } database)
            ResourceLoad.SaveFile(database, UpdatePathOf(name));
    }

    /// <summary>
    /// Reads an asset list. Returns null if the file is missing or invalid, or if the list is empty;
    /// only that of a language pack may be empty.
    /// </summary>
    private static AssetTotalInfo? Read(string path)
    {
        var list = ResourceLoad.ReadRecord<AssetTotalInfo>(path);
        if (list is null || !AssetTotalInfo.Categories.All(folder => list.ListFor(folder)?.All(file => IsIn(folder, file)) == true))
            return null;
        return FilesOf(list).Any() || Path.GetFileName(path) != PathConst.ASSET_INFO_FILE_NAME ? list : null;
    }

    private static bool IsIn(string folder, AssetInfo? file) =>
        file is { bundleName: { } name, resources: not null, depends: not null }
        && name.StartsWith(folder) && SafePathResolver.Join(Folder, name) is not null;

    private static IEnumerable<AssetInfo> FilesOf(AssetTotalInfo list) => AssetTotalInfo.Categories.SelectMany(list.ListFor);

    private static string UpdatePathOf(string name) => $"{Folder}/{name}";

    private static string PackagePathOf(string name) => $"{ResourceLoad.GetPackageResPath()}/{name}";
}
