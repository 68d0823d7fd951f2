using Engine;
using GameHost;
using Lua;

namespace ResManager;

/// <summary>
/// Loads templates, textures, sounds and texts by a short name: the path below an asset root, without extension, in any
/// case. What is not there is null.
/// </summary>
public static partial class ResourceLoad
{
    private static readonly PerGame<ResourceState> Current = new(() => new ResourceState());

    /// <summary>The start-up screens show their alternate look.</summary>
    public static bool isMaJia
    {
        get => State.IsMaJia;
        set => State.IsMaJia = value;
    }

    private static ResourceState State => Current.Value;

    private static IResourceSource Source => State.Source;

    /// <summary>A new instance of a template. Its bundle stays loaded while the instance lives.</summary>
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

    /// <summary>A shared asset. Every load that gave one is ended by one <see cref="UnloadResource"/>.</summary>
    [HideFromScripts]
    public static Asset? LoadResource(string name, Type type) => Source.Load(name, type);

    public static T? LoadResource<T>(string name) where T : Asset => (T?)LoadResource(name, typeof(T));

    /// <summary>A shared asset whose bundle stays loaded while <paramref name="owner"/> lives.</summary>
    public static T? LoadResourceWithBinding<T>(SceneObject owner, string name) where T : Asset =>
        (T?)Source.LoadFor(owner, name, typeof(T));

    public static Material? LoadMaterial(string name) => LoadResource<Material>(name);

    public static Sprite? LoadSprite(string name) => LoadResource<Sprite>(name);

    public static Sprite? LoadSpriteAtlasForUi(string name) => Source.LoadAtlasSprite(name);

    /// <summary>A text file; <paramref name="bAfterRemove"/> lets its bundle go at once.</summary>
    public static TextAsset? LoadTextAsset(string name, bool bAfterRemove) => Source.LoadText(name, bAfterRemove);

    /// <summary>Every asset of this type in a folder, each loaded as by <see cref="LoadResource"/>.</summary>
    public static T[] LoadAllAssetInDir<T>(string folder) where T : Asset =>
        [.. Source.NamesIn(folder).Select(LoadResource<T>).OfType<T>()];

    /// <summary>Ends one load. Whatever was not loaded by <see cref="LoadResource"/> is ignored.</summary>
    public static void UnloadResource(EngineObject? asset)
    {
        if (asset is Asset loaded)
            Source.Unload(loaded);
    }

    public static bool CheckExistResource(string name) => Source.Contains(name);

    public static void PreloadResource(List<string> nameList, bool bAllInAB, string name, LuaFunction? doneCall) =>
        PreloadResource(nameList, bAllInAB, name, doneCall is null ? null : () => doneCall.Notify(), isCache: false);

    /// <summary>
    /// Loads in the background and then calls <paramref name="doneCall"/>, at once when no name is known. With <paramref name="isCache"/>
    /// the bundles stay loaded.
    /// </summary>
    [HideFromScripts]
    public static void PreloadResource(List<string> nameList, bool bAllInAB, string name, Action? doneCall, bool isCache) =>
        Source.Preload(nameList, bAllInAB, name, doneCall, isCache);

    /// <summary>The end of the preloads of this name is no longer told.</summary>
    public static void StopPreloadByName(string name) => Source.StopPreload(name);

    /// <summary>Keeps a bundle loaded for the rest of the run.</summary>
    public static void AddDontUnload(string bundleName) => AssetBundleManager.AddDontUnloadBundleName(bundleName);

    public static void CheckAllAssetBundle() => AssetBundleManager.CheckAllUnused();

    /// <summary>Older scripts ask for it; there is nothing to show.</summary>
    public static void ShowAssetBundleLoadCount() { }

    /// <summary>Drops everything that was loaded, so that it comes anew from the files that an update brought.</summary>
    public static void UnloadAllResource()
    {
        Source.Reset();
        FileUtils.Instance.PurgeCachedEntries();
        ExUIPackage.ClearAllData();
        UiPackage.RemoveAll();
        Facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool).DestroyAllObject();
        Facade.AddManager<ObjectLimitManager>(ManagerName.ObjectLimitPool).DestoryAll();
    }

    private sealed class ResourceState
    {
        public IResourceSource Source { get; } = AppConst.UseAssetBundle ? new BundleResourceSource() : new ContentFolderResourceSource();

        public bool IsMaJia { get; set; }

        public LanguageType CurLang { get; set; }

        public AppInfo? AppInfo { get; set; }

        public CacheSaveInfo? CacheSaveInfo { get; set; }
    }
}
