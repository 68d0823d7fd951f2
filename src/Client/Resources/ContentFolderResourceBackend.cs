/*
 * Indexes the content folder once, at construction, by path without extension, and answers lookups
 * from that index after FullName has put the name below "Assets/Resources". Files added to the
 * folder later are therefore not found. Loading goes through the folder bundle, while preloading
 * hands its operations to ResourceManager.
 */
using Engine;

namespace ResManager;

/// <summary>
/// Loads resources directly from the content folder, for developers who run the game without building its content.
/// <see cref="GameFolders.Package"/> is that folder then. Nothing is counted or unloaded.
/// </summary>
internal sealed class ContentFolderResourceBackend : IResourceBackend
{
    private readonly AssetBundle folder = AssetBundle.OpenFolder(GameFolders.Package);
    private readonly Dictionary<string, string> paths = new(StringComparer.OrdinalIgnoreCase);

    public ContentFolderResourceBackend()
    {
        // Files that differ only in extension share a key, and TryAdd keeps the first in ordinal
        // order: of "a.png" and "a.prefab", "a.png" wins. Sorting makes that choice independent of
        // the listing order.
        foreach (var path in folder.Paths.Order(StringComparer.Ordinal))
            paths.TryAdd(Path.ChangeExtension(path, null), path);
    }

    public SceneObject? LoadPrefab(string name) => ((Template?)Load(name, typeof(Template)))?.Instantiate();

    public Asset? Load(string name, Type type) => paths.TryGetValue(FullName(name), out var path) ? folder.Load(path, type) : null;

    public Asset? LoadFor(SceneObject owner, string name, Type type) => Load(name, type);

    public Sprite? LoadAtlasSprite(string name) => null;

    public TextAsset? LoadText(string name, bool release) => (TextAsset?)Load(name, typeof(TextAsset));

    public IEnumerable<string> NamesIn(string folder)
    {
        // The trailing slash keeps "UI" from matching "UIExtra/x"; another slash in the remainder
        // means a subfolder, which is left out.
        var start = FullName(folder) + "/";
        return paths.Keys.Where(p => p.StartsWith(start, StringComparison.OrdinalIgnoreCase) && !p[start.Length..].Contains('/'));
    }

    public void Unload(Asset asset) { }

    public bool Contains(string name) => paths.ContainsKey(FullName(name));

    public void Preload(IEnumerable<string> names, bool wholeBundles, string taskName, Action? doneCall, bool keep)
    {
        // Unknown names drop out here, so they cannot hold up the task.
        var known = names.Select(n => paths.GetValueOrDefault(FullName(n))).OfType<string>();
        ResourceManager.Preload(known.Select(p => folder.LoadAsync(p, typeof(Asset))), taskName, doneCall);
    }

    public void StopPreload(string taskName) => ResourceManager.StopPreloadTaskByName(taskName);

    public void Reset() { }

    private static string FullName(string name)
    {
        var isFull = name.StartsWith(PathConst.AB_DIR_WITH_ASSETS, StringComparison.OrdinalIgnoreCase);
        // "UI\Main" becomes "Assets/Resources/UI/Main"; a full name keeps its separators.
        return isFull ? name : $"{PathConst.AB_DIR_WITH_ASSETS}/{name.Replace('\\', '/')}";
    }
}
