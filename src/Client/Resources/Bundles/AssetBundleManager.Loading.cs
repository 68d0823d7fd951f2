using Engine;

namespace ResManager;

public static partial class AssetBundleManager
{
    /// <summary>
    /// Loads a bundle and its dependencies. With <paramref name="preload"/> they are loaded in the background, otherwise before this
    /// returns. Null if the bundle's file is missing.
    /// </summary>
    public static AssetBundleInfo? LoadAssetBundleInfo(string bundleName, bool preload)
    {
        var bundle = CreateAssetBundleInfo(bundleName, preload);
        if (!preload)
            bundle?.CancelAsyncAndLoadAB();
        return bundle;
    }

    /// <summary>Creates an instance of a template. Its bundle stays loaded while the instance exists.</summary>
    /// <exception cref="FileNotFoundException">The bundle's file is missing.</exception>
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

    /// <summary>Loads an asset whose bundle stays loaded while <paramref name="owner"/> exists.</summary>
    public static Asset? LoadAssetWithBinding(SceneObject owner, string fullName, Type type)
    {
        if (Catalogue.File(fullName) is not { } file || BundleOf(file) is not { } bundle)
            return null;
        var asset = bundle.LoadAsset(file.path, type);
        if (asset is not null)
            BindGameObject(owner, bundle);
        return asset;
    }

    /// <summary>Loads an asset and retains its bundle. The caller must call <see cref="ReleaseAB"/>, even if the result is null.</summary>
    public static Asset? LoadAssetAndRetainAB(string fullName, Type type)
    {
        if (Catalogue.File(fullName) is not { } file || BundleOf(file) is not { } bundle)
            return null;
        bundle.Retain();
        return bundle.LoadAsset(file.path, type);
    }

    /// <summary>Releases a bundle that <see cref="LoadAssetAndRetainAB"/> has retained.</summary>
    public static void ReleaseAB(string fullName)
    {
        if (Catalogue.File(fullName) is not { } file || !CurrentState.Loaded.TryGetValue(file.assetBundleName, out var bundle))
            return;
        bundle.Release();
        CheckAssetBundleInfo(bundle.abName);
    }

    /// <summary>Keeps the bundle loaded while <paramref name="owner"/> exists.</summary>
    public static void BindGameObject(SceneObject owner, AssetBundleInfo bundle) => owner.GetOrAdd<ABListener>().AddListener(bundle);

    /// <summary>Opens the bundle of an interface package. The caller owns it; it is not reference-counted.</summary>
    public static AssetBundle? GetUiAssetBundle(string bundleName) =>
        FileUtils.Instance.FullPathForFilename(bundleName) is { Length: > 0 } path ? AssetBundle.Open(path) : null;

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
