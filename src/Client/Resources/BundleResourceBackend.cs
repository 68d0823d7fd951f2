/*
 * Turns resource names into full names and passes the work to AssetBundleManager, which opens the
 * bundles and counts references. Load retains the bundle and records the asset in loadCounts;
 * Unload looks the asset up there and gives one retain back. LoadPrefab and LoadFor tie the bundle
 * to a scene object instead, so they need no Unload.
 */
using Engine;

namespace ResManager;

/// <summary>Loads resources from asset bundles. A bundle stays loaded until all loads from it have been released.</summary>
internal sealed class BundleResourceBackend : IResourceBackend
{
    /// <summary>For each asset in use, by its id: its full name, and how many of its loads have not been released yet.</summary>
    private readonly Dictionary<int, (string FullName, int Loads)> loadCounts = [];

    /// <summary>
    /// A missing bundle file throws FileNotFoundException here, whereas Load returns null for it.
    /// </summary>
    public SceneObject? LoadPrefab(string name) => Find(name) is { } fullName ? AssetBundleManager.LoadGameObject(fullName) : null;

    public Asset? Load(string name, Type type)
    {
        if (Find(name) is not { } fullName || AssetBundleManager.LoadAssetAndRetainAB(fullName, type) is not { } asset)
            return null;
        // An unknown asset has a default count of 0, so its first load stores 1. After two loads
        // the count is 2, and the second Unload removes the entry.
        loadCounts[asset.Id] = (fullName, loadCounts.GetValueOrDefault(asset.Id).Loads + 1);
        return asset;
    }

    public Asset? LoadFor(SceneObject owner, string name, Type type) =>
        Find(name) is { } fullName ? AssetBundleManager.LoadAssetWithBinding(owner, fullName, type) : null;

    public Sprite? LoadAtlasSprite(string name) => (Sprite?)Load(name, typeof(Sprite));

    public TextAsset? LoadText(string name, bool release)
    {
        if (Find(name) is not { } fullName || AssetBundleManager.LoadAssetAndRetainAB(fullName, typeof(TextAsset)) is not TextAsset text)
            return null;
        // ReleaseAB only queues a check that a timer runs later, so the bundle is still open when
        // the text is returned.
        if (release)
            AssetBundleManager.ReleaseAB(fullName);
        return text;
    }

    public IEnumerable<string> NamesIn(string folder) => AssetBundleManager.GetAllFileInDir(folder);

    public void Unload(Asset asset)
    {
        // An asset obtained only through LoadFor has no entry and is ignored.
        if (!loadCounts.TryGetValue(asset.Id, out var known))
            return;
        AssetBundleManager.ReleaseAB(known.FullName);
        if (known.Loads > 1)
            loadCounts[asset.Id] = (known.FullName, known.Loads - 1);
        else
            loadCounts.Remove(asset.Id);
    }

    public bool Contains(string name) => Find(name) is { } fullName && AssetBundleManager.IsExistResource(fullName);

    public void Preload(IEnumerable<string> names, bool wholeBundles, string taskName, Action? doneCall, bool keep)
    {
        var fullNames = names.Select(Find).OfType<string>().ToList();
        // Names that are not found were dropped above. If none is left, no task is created and
        // doneCall runs before this returns.
        if (fullNames.Count > 0)
            AssetBundleManager.Preload(fullNames, wholeBundles, taskName, doneCall, keep);
        else
            doneCall?.Invoke();
    }

    public void StopPreload(string taskName) => AssetBundleManager.StopPreloadTaskByName(taskName);

    public void Reset()
    {
        AssetBundleManager.ResetAll();
        loadCounts.Clear(); // releasing an earlier load must not affect the new bundles
    }

    private static string? Find(string name) => AssetBundleManager.FindFullName(name);
}
