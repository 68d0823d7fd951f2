using System.Text.Json;
using Engine;
using GameHost;

namespace ResManager;

public static partial class ResourceLoad
{
    /// <summary>What counts as reached when nothing says otherwise: everything.</summary>
    private const int DefaultMaxLevel = 10;

    /// <summary>The version record, read once and then shared: change it and save it.</summary>
    public static AppInfo GetLocalAppInfo() => State.AppInfo ??= GetLanguageInfo(PathConst.APP_INFO_FILE_NAME);

    public static void ClearLocalAppInfo() => State.AppInfo = null;

    /// <summary>The version record that came with the package.</summary>
    public static AppInfo? GetPackageAppInfo() => ReadRecord<AppInfo>(PackageFile(PathConst.APP_INFO_FILE_NAME));

    /// <summary>The version record in a file of this name; a new one when there is none.</summary>
    public static AppInfo GetLanguageInfo(string fileName) => ReadRecord<AppInfo>(fileName) ?? new AppInfo { curLevel = DefaultMaxLevel };

    public static CacheSaveInfo GetLocalCacheSaveInfo() =>
        State.CacheSaveInfo ??= ReadRecord<CacheSaveInfo>(PathConst.CACHESAVE_INFO_FILE_NAME) ?? new CacheSaveInfo();

    public static void ClearLocalCacheSaveInfo() => State.CacheSaveInfo = null;

    /// <summary>Writes a version record into the update folder. False when that fails; the next read then takes the file again.</summary>
    public static bool SaveLocalAppInfo(AppInfo record, string fileName) => SaveRecord(record, fileName, ClearLocalAppInfo);

    /// <inheritdoc cref="SaveLocalAppInfo"/>
    public static bool SaveLocalCacheSaveInfo(CacheSaveInfo record, string fileName) =>
        SaveRecord(record, fileName, ClearLocalCacheSaveInfo);

    /// <summary>Writes a record as JSON, whole or not at all. May be called on any thread.</summary>
    public static void SaveJson(object record, string path) => SaveFile(RecordJsonSerializer.WriteUtf8(record), path);

    /// <summary>Writes a file, whole or not at all. May be called on any thread.</summary>
    public static void SaveFile(byte[] bytes, string path) => FileUtils.Instance.Write(path, bytes);

    /// <summary>How much of the game's resources the player has reached.</summary>
    public static int GetResourceLevel() => GetLocalAppInfo().curLevel;

    /// <summary>Only the basic resources of the package are there.</summary>
    public static bool CheckIsInBasicLevel() => GetResourceLevel() < 2;

    public static bool UpdateResourceLevel(int level)
    {
        GetLocalAppInfo().curLevel = level;
        return SaveLocalAppInfo(GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
    }

    /// <summary>A record found by name or path; null when it is not there or cannot be read.</summary>
    internal static T? ReadRecord<T>(string file) where T : class
    {
        try
        {
            using var content = FileUtils.Instance.GetInputStream(file);
            return content is null ? null : RecordJsonSerializer.Read<T>(content);
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Failure($"record \"{file}\"", exception);
            return null;
        }
    }

    /// <summary>Writes a record into the update folder. False, with <paramref name="onFailure"/> called, when that fails.</summary>
    internal static bool SaveRecord(object record, string fileName, Action? onFailure = null)
    {
        try
        {
            SaveJson(record, UpdateFile(fileName));
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"save config error {exception}");
            onFailure?.Invoke();
            return false;
        }
    }
}
