using System.Globalization;
using Engine;
using GameHost;
using Lua;
using Vrk;

namespace ResManager;

public static partial class ResourceLoad
{
    /// <summary>Must run once at startup, before any resource is loaded.</summary>
    public static void InitResourceLoad()
    {
        InitSearchPaths();
        CheckUnusedUpdate();
        CheckLanguageResUpdate();
        CurLang = GetLocalAppInfo().curLanguage;
        GetLocalCacheSaveInfo();
    }

    /// <summary>Sets the search order for files: updates first, then the expansion archive, then the installed package.</summary>
    public static void InitSearchPaths()
    {
        AssetBundleManager.AddFullPath(PathConst.AB_DIR_WITH_ASSETS + "/?", front: false);
        AssetBundleManager.AddFullPath(PathConst.AB_DIR_WITH_ATLAS + "/?", front: false);

        var files = FileUtils.Instance;
        var expansion = GetObbResPath();
        files.IsUseObb = expansion is not null;
        files.AddSearchPath(GetUpdateResPath(), front: true);
        if (expansion is not null)
        {
            files.AddSearchPath(expansion + "/assets/pkg", front: false);
            Log.Info($"obbPath {expansion}");
        }
        files.AddSearchPath(AppConst.UseAssetBundle ? GameFolders.PackagedContent + "/pkg" : GameFolders.Package + "/Config", front: false);
    }

    /// <summary>Removes the update folder if the installed package is newer.</summary>
    public static void CheckUnusedUpdate()
    {
        if (GetPackageAppInfo() is { } package && !IsUpdateCurrent(package))
            RemoveUpdate([]);
    }

    /// <summary>
    /// Deletes the installed update, so that the game uses the files of its package again. The player's language is kept.
    /// </summary>
    /// <param name="kept">Names of files in the update folder that are not deleted.</param>
    internal static void RemoveUpdate(IEnumerable<string> kept)
    {
        Log.Info("删除更新目录");
        var folder = GetUpdateResPath();
        var language = ReadRecord<AppInfo>(UpdateFile(PathConst.APP_INFO_FILE_NAME))?.curLanguage;
        if (Directory.Exists(folder))
        {
            var oldFolder = folder + Guid.NewGuid();
            Directory.Move(folder, oldFolder);
            foreach (var name in kept)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(UpdateFile(name))!);
                File.Move($"{oldFolder}/{name}", UpdateFile(name));
            }
            FileUtils.Instance.ClearFolder(oldFolder);
            Log.Info($"tempDir {oldFolder}");
        }
        FileUtils.Instance.PurgeCachedEntries();
        ClearLocalAppInfo();
        GetLocalAppInfo().curLanguage = language ?? GetLocalAppInfo().curLanguage;
        SaveLocalAppInfo(GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
    }

    /// <summary>Copies the version record of the package's language to the update folder, if it is missing there.</summary>
    public static void CheckLanguageResUpdate()
    {
        if (GetPackageAppInfo() is not { } package)
            return;
        var name = $"{LanguageCodeTable.NamesFor(package.curLanguage).FilePrefix}_{PathConst.LANG_INFO_FILE_NAME}";
        if (!File.Exists(UpdateFile(name)) && ReadRecord<AppInfo>(PackageFile(name)) is { } record)
            SaveLocalAppInfo(record, name);
    }

    [HideFromScripts]
    public static void MakePath() => Directory.CreateDirectory(GetUpdateResPath());

    public static string GetUpdateResPath() => Util.DataPath + "update";

    public static string GetPackageResPath() => Util.AppContentPath() + "pkg";

    /// <summary>The path of the expansion archive; null if there is none.</summary>
    public static string? GetObbResPath() => SDKCenter.GetDevice().GetObbPath() is { Length: > 0 } path ? path : null;

    /// <summary>Converts a version such as "1.2.3" to a number, here 1002003.</summary>
    /// <exception cref="FormatException">A part of the version is not a number.</exception>
    public static int getStringToIntNewNum(string version)
    {
        var parts = version.Split('.').Select(p => int.Parse(p, CultureInfo.InvariantCulture)).ToArray();
        return parts[0] * 1_000_000 + parts.Skip(1).Take(1).Sum() * 1_000 + parts.Skip(2).Sum();
    }

    private static bool IsUpdateCurrent(AppInfo package)
    {
        if (ReadRecord<AppInfo>(UpdateFile(PathConst.APP_INFO_FILE_NAME)) is not { } update)
            return false;
        var (installed, updated) = (VersionNumberOf(package), VersionNumberOf(update));
        return installed < updated || (installed == updated && update.isReleaseOk);
    }

    /// <summary>Returns the version in a record as a number that is higher for later versions. 0 if the version cannot be parsed.</summary>
    internal static int VersionNumberOf(AppInfo record)
    {
        try
        {
            return getStringToIntNewNum(record.appVersion);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            Log.Failure($"version \"{record.appVersion}\"", exception);
            return 0;
        }
    }

    private static string UpdateFile(string name) => $"{GetUpdateResPath()}/{name}";

    private static string PackageFile(string name) => $"{GetPackageResPath()}/{name}";
}
