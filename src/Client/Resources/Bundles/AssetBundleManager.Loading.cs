using Engine;

namespace ResManager;

public static partial class AssetBundleManager
{
    /// <summary>
    /// The bundle of this name with those it needs; null when its file is missing. It is usable at once, or, when
    /// <paramref name="preload"/> is set, loaded in the background.
    /// </summary>
    public static AssetBundleInfo? LoadAssetBundleInfo(string bundleName, bool preload)
    {
        var bundle = CreateAssetBundleInfo(bundleName, preload);
        if (!preload)
            bundle?.CancelAsyncAndLoadAB();
        return bundle;
    }

    /// <summary>A new instance of a template. Its bundle stays loaded while the instance lives.</summary>
    /// <exception cref="FileNotFoundException">The bundle cannot be loaded.</exception>
    public static SceneObject? LoadGameObject(string fullName)
    {
        if (Catalogue.File(fullName) is not { } file)
            return null;
        var bundle = BundleOf(file) ?? throw new FileNotFoundException($"The bundle \"{file.assetBundleName}\" is missing.");
        if (bundle.LoadAsset(file.path, typeof(Template)) is not Template template)
            return null;
        var instance = template.Instantiate();
        BindGameObject(instance, bundle);
        return instance;
    }

    /// <summary>An asset whose bundle stays loaded while <paramref name="owner"/> lives.</summary>
    public static Asset? LoadAssetWithBinding(SceneObject owner, string fullName, Type type)
    {
        if (Catalogue.File(fullName) is not { } file || BundleOf(file) is not { } bundle)
            return null;
        var asset = bundle.LoadAsset(file.path, type);
        if (asset is not null)
            BindGameObject(owner, bundle);
        return asset;
    }

    /// <summary>An asset whose bundle stays loaded until <see cref="ReleaseAB"/>, which is due even when there is no such asset.</summary>
    public static Asset? LoadAssetAndRetainAB(string fullName, Type type)
    {
        if (Catalogue.File(fullName) is not { } file || BundleOf(file) is not { } bundle)
            return null;
        bundle.Retain();
        return bundle.LoadAsset(file.path, type);
    }

    public static void ReleaseAB(string fullName)
    {
        if (Catalogue.File(fullName) is not { } file || !CurrentState.Loaded.TryGetValue(file.assetBundleName, out var bundle))
            return;
        bundle.Release();
        CheckAssetBundleInfo(bundle.abName);
    }

    public static void BindGameObject(SceneObject owner, AssetBundleInfo bundle) => owner.GetOrAdd<ABListener>().AddListener(bundle);

    /// <summary>The bundle of an interface package. Whoever asks owns it; it is not counted here.</summary>
    public static Bundle? GetUiAssetBundle(string bundleName) =>
        FileUtils.Instance.FullPathForFilename(bundleName) is { Length: > 0 } path ? Bundle.Open(path) : null;

    private static AssetBundleInfo? CreateAssetBundleInfo(string bundleName, bool preload)
    {
        if (CurrentState.Loaded.TryGetValue(bundleName, out var known))
            return known;
        var path = FileUtils.Instance.FullPathForFilename(bundleName);
        if (path.Length == 0)
            return null;
        var bundle = CurrentState.Loaded[bundleName] = new AssetBundleInfo(bundleName, path);
        bundle.LoadBundle(preload);
        var depends = Catalogue.Bundle(bundleName)?.depends ?? [];
        bundle.Dependencies = [.. depends.Select(d => CreateAssetBundleInfo(d, preload)).OfType<AssetBundleInfo>()];
        return bundle;
    }

    private static AssetBundleInfo? BundleOf(FileItem file) => LoadAssetBundleInfo(file.assetBundleName, preload: false);
}
