using System.Text.Json;
using Engine;
using GameHost;

namespace ResManager;

public static partial class ResourceLoad
{
    /// <summary>
    /// Resource level that the player is assumed to have if there is no version record. It is so high that all resources count as needed.
    /// </summary>
    private const int DefaultMaxLevel = 10;

    /// <summary>The version record. It is read once and shared: to change it, change this instance and save it.</summary>
    public static AppInfo GetLocalAppInfo() => State.AppInfo ??= GetLanguageInfo(PathConst.APP_INFO_FILE_NAME);

    public static void ClearLocalAppInfo() => State.AppInfo = null;

    /// <summary>The version record of the installed package.</summary>
    public static AppInfo? GetPackageAppInfo() => ReadRecord<AppInfo>(PackageFile(PathConst.APP_INFO_FILE_NAME));

    /// <summary>The version record in a file of this name; a new one if there is none.</summary>
    public static AppInfo GetLanguageInfo(string fileName) => ReadRecord<AppInfo>(fileName) ?? new AppInfo { curLevel = DefaultMaxLevel };

    public static CacheSaveInfo GetLocalCacheSaveInfo() =>
        State.CacheSaveInfo ??= ReadRecord<CacheSaveInfo>(PathConst.CACHESAVE_INFO_FILE_NAME) ?? new CacheSaveInfo();

    public static void ClearLocalCacheSaveInfo() => State.CacheSaveInfo = null;

    /// <summary>
    /// Saves a version record to the update folder. Returns false if that fails; the next access then reads the old file again.
    /// </summary>
    public static bool SaveLocalAppInfo(AppInfo record, string fileName) => SaveRecord(record, fileName, ClearLocalAppInfo);

    /// <inheritdoc cref="SaveLocalAppInfo"/>
    public static bool SaveLocalCacheSaveInfo(CacheSaveInfo record, string fileName) =>
        SaveRecord(record, fileName, ClearLocalCacheSaveInfo);

    /// <summary>Saves a record as JSON, atomically. Thread-safe.</summary>
    public static void SaveJson(object record, string path) => SaveFile(RecordJsonSerializer.WriteUtf8(record), path);

    /// <summary>Writes a file atomically. Thread-safe.</summary>
    public static void SaveFile(byte[] bytes, string path) => FileUtils.Instance.Write(path, bytes);

    /// <summary>The highest level of resources that the player needs. See <see cref="AssetInfo.level"/>.</summary>
    public static int GetResourceLevel() => GetLocalAppInfo().curLevel;

    /// <summary>Whether the player needs only the basic resources of the package.</summary>
    public static bool CheckIsInBasicLevel() => GetResourceLevel() < 2;

    public static bool UpdateResourceLevel(int level)
    {
        GetLocalAppInfo().curLevel = level;
        return SaveLocalAppInfo(GetLocalAppInfo(), PathConst.APP_INFO_FILE_NAME);
    }

    /// <summary>Reads a record from a JSON file, given by its name or path. Returns null if the file is missing or invalid.</summary>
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

    /// <summary>
    /// Saves a record as a JSON file in the update folder. Returns false if that fails, after calling <paramref name="onFailure"/>.
    /// </summary>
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
