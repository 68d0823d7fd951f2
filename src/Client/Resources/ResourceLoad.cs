using Engine;
using GameHost;
using Lua;

namespace ResManager;

/// <summary>
/// Loads templates, textures, sounds and texts by a short name: the path below an asset root, without extension, in any case. Missing
/// resources are null.
/// </summary>
public static partial class ResourceLoad
{
    private static readonly PerGame<ResourceLoadRuntimeState> Current = new(() => new ResourceLoadRuntimeState());

    /// <summary>Whether the startup screens have their alternative appearance.</summary>
    public static bool isMaJia
    {
        get => State.IsMaJia;
        set => State.IsMaJia = value;
    }

    private static ResourceLoadRuntimeState State => Current.Value;

    private static IResourceBackend Source => State.Source;

    /// <summary>Creates an instance of a template. Its bundle stays loaded while the instance exists.</summary>
    public static SceneObject? LoadPrefab(string name)
    {
        try
        {
            return Source.LoadPrefab(name);
        }
        catch (Exception exception)
        {
            Log.Failure($"LoadPrefab error ! name = {name}，资源不存在或者有问题", exception);
            return null;
        }
    }

    /// <summary>Loads a shared asset. Each successful call needs a matching <see cref="UnloadResource"/>.</summary>
    [HideFromScripts]
    public static Asset? LoadResource(string name, Type type) => Source.Load(name, type);

    public static T? LoadResource<T>(string name) where T : Asset => (T?)LoadResource(name, typeof(T));

    /// <summary>Loads a shared asset whose bundle stays loaded while <paramref name="owner"/> exists.</summary>
    public static T? LoadResourceWithBinding<T>(SceneObject owner, string name) where T : Asset =>
        (T?)Source.LoadFor(owner, name, typeof(T));

    public static Material? LoadMaterial(string name) => LoadResource<Material>(name);

    public static Sprite? LoadSprite(string name) => LoadResource<Sprite>(name);

    public static Sprite? LoadSpriteAtlasForUi(string name) => Source.LoadAtlasSprite(name);

    /// <summary>Loads a text file. With <paramref name="bAfterRemove"/> its bundle is released at once.</summary>
    public static TextAsset? LoadTextAsset(string name, bool bAfterRemove) => Source.LoadText(name, bAfterRemove);

    /// <summary>Loads all assets of this type in a folder, each as <see cref="LoadResource"/> does.</summary>
    public static T[] LoadAllAssetInDir<T>(string folder) where T : Asset =>
        [.. Source.NamesIn(folder).Select(LoadResource<T>).OfType<T>()];

    /// <summary>Releases one load of an asset. Objects that <see cref="LoadResource"/> did not return are ignored.</summary>
    public static void UnloadResource(EngineObject? asset)
    {
        if (asset is Asset loaded)
            Source.Unload(loaded);
    }

    public static bool CheckExistResource(string name) => Source.Contains(name);

    public static void PreloadResource(List<string> nameList, bool bAllInAB, string name, LuaFunction? doneCall) =>
        PreloadResource(nameList, bAllInAB, name, doneCall is null ? null : () => doneCall.Notify(), isCache: false);

    /// <summary>
    /// Loads in the background and then calls <paramref name="doneCall"/>, or immediately if no name is known. With
    /// <paramref name="isCache"/> the bundles stay loaded.
    /// </summary>
    [HideFromScripts]
    public static void PreloadResource(List<string> nameList, bool bAllInAB, string name, Action? doneCall, bool isCache) =>
        Source.Preload(nameList, bAllInAB, name, doneCall, isCache);

    /// <summary>Suppresses the callbacks of the preloads with this name.</summary>
    public static void StopPreloadByName(string name) => Source.StopPreload(name);

    /// <summary>Keeps a bundle loaded until <see cref="UnloadAllResource"/>.</summary>
    public static void AddDontUnload(string bundleName) => AssetBundleManager.AddDontUnloadBundleName(bundleName);

    /// <summary>Unloads all unused bundles at the next check.</summary>
    public static void CheckAllAssetBundle() => AssetBundleManager.CheckAllUnused();

    /// <summary>Does nothing. Older scripts call it.</summary>
    public static void ShowAssetBundleLoadCount() { }

    /// <summary>Unloads all resources, so that they are loaded again from updated files.</summary>
    public static void UnloadAllResource()
    {
        Source.Reset();
        FileUtils.Instance.PurgeCachedEntries();
        ExUIPackage.ClearAllData();
        UiPackage.RemoveAll();
        Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool).DestroyAllObject();
        Facade.AddManager<ObjectLimitManager>(ManagerName.ObjectLimitPool).DestoryAll();
    }

    /// <summary>What this static class keeps for the running game: where resources come from, and the language.</summary>
    private sealed class ResourceLoadRuntimeState
    {
        public IResourceBackend Source { get; } =
            AppConst.UseAssetBundle ? new BundleResourceBackend() : new ContentFolderResourceBackend();

        public bool IsMaJia { get; set; }

        public LanguageType CurLang { get; set; }

        public AppInfo? AppInfo { get; set; }

        public CacheSaveInfo? CacheSaveInfo { get; set; }
    }
}
