using Engine;
using Lua;

namespace ResManager;

/// <summary>
/// Loads templates, textures, sounds and texts by a short name: the path below an asset root, without extension, in any
/// case. What is not there is null.
/// </summary>
public static class ResourceLoad
{
    public static bool isMaJia;

    public static LanguageType CurLang { get; set; }

    /// <summary>Runs once at the start, before anything is loaded.</summary>
    public static void InitResourceLoad() => throw new NotImplementedException();

    public static string GetUpdateResPath() => throw new NotImplementedException();

    public static string GetPackageResPath() => throw new NotImplementedException();

    public static AppInfo GetLocalAppInfo() => throw new NotImplementedException();

    public static void ClearLocalAppInfo() => throw new NotImplementedException();

    public static bool SaveLocalAppInfo(AppInfo record, string fileName) => throw new NotImplementedException();

    public static CacheSaveInfo GetLocalCacheSaveInfo() => throw new NotImplementedException();

    public static bool SaveLocalCacheSaveInfo(CacheSaveInfo record, string fileName) => throw new NotImplementedException();

    public static void SaveJson(object record, string path) => throw new NotImplementedException();

    public static void SaveFile(byte[] bytes, string path) => throw new NotImplementedException();

    /// <summary>The language's key among texts and localised pictures, "zh_cn" for example.</summary>
    public static string GetLanguageMark() => throw new NotImplementedException();

    /// <summary>Only the basic resources of the package are there.</summary>
    public static bool CheckIsInBasicLevel() => throw new NotImplementedException();

    /// <summary>A new instance of a template. Its bundle stays loaded while the instance lives.</summary>
    public static SceneObject? LoadPrefab(string name) => throw new NotImplementedException();

    /// <summary>A shared asset. Every load that gave one is ended by one <see cref="UnloadResource"/>.</summary>
    public static Asset? LoadResource(string name, Type type) => throw new NotImplementedException();

    public static T? LoadResource<T>(string name) where T : Asset => (T?)LoadResource(name, typeof(T));

    /// <summary>A shared asset whose bundle stays loaded while <paramref name="owner"/> lives.</summary>
    public static T? LoadResourceWithBinding<T>(SceneObject owner, string name) where T : Asset => throw new NotImplementedException();

    public static Material? LoadMaterial(string name) => LoadResource<Material>(name);

    public static Sprite? LoadSprite(string name) => LoadResource<Sprite>(name);

    /// <summary>A text file; <paramref name="bAfterRemove"/> lets its bundle go at once.</summary>
    public static TextAsset? LoadTextAsset(string name, bool bAfterRemove) => throw new NotImplementedException();

    public static T[] LoadAllAssetInDir<T>(string folder) where T : Asset => throw new NotImplementedException();

    public static void UnloadResource(Asset? asset) => throw new NotImplementedException();

    public static bool CheckExistResource(string name) => throw new NotImplementedException();

    public static void PreloadResource(List<string> nameList, bool bAllInAB, string name, LuaFunction? doneCall) => throw new NotImplementedException();

    /// <summary>Loads in the background and then calls <paramref name="doneCall"/>, at once when no name is known.</summary>
    public static void PreloadResource(List<string> nameList, bool bAllInAB, string name, Action? doneCall, bool isCache) => throw new NotImplementedException();

    public static void StopPreloadByName(string name) => throw new NotImplementedException();

    public static void UnloadAllResource() => throw new NotImplementedException();
}
