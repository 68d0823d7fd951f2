using System.Collections.Concurrent;
using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// An asset bundle: a zip file with one entry per asset file. An asset may refer to assets of other bundles, which are found while those
/// are open. Paths are case-insensitive. Thread-safe.
/// </summary>
public sealed class AssetBundle
{
    public const string Extension = ".bundle";

    /// <summary>
    /// Lock for reading assets from bundles. A thread holds it while it reads an asset and all assets that it refers to, so that each asset
    /// is loaded only once.
    /// </summary>
    private static readonly AssetReadLock SharedReadLock = new();

    /// <summary>
    /// All open bundles, except isolated ones. The list is immutable, so that opening a bundle does not wait for threads that are reading.
    /// </summary>
    private static ImmutableList<AssetBundle> opened = [];

    private readonly AssetReadLock readLock;
    private readonly Func<string, byte[]> read;
    private readonly Dictionary<string, string> entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentDictionary<string, Asset[]> loaded = new(StringComparer.OrdinalIgnoreCase);
    private bool closed;

    private AssetBundle(string name, IEnumerable<string> paths, Func<string, byte[]> read, AssetReadLock readLock)
    {
        Name = name;
        this.read = read;
        this.readLock = readLock;
        foreach (var path in paths)
            entries.TryAdd(path, path);
    }

    public string Name { get; }

    /// <summary>Paths of all asset files, with their original letter case.</summary>
    public IReadOnlyCollection<string> Paths => entries.Values;

    /// <summary>
    /// Opens a bundle from disk or from inside another archive, see <see cref="ZipFileReader.ReadFile"/>. Null if there is no such file, or
    /// if it cannot be read, which is logged.
    /// </summary>
    public static AssetBundle? Open(string path)
    {
        try
        {
            return ZipFileReader.ReadFile(path) is { } bytes ? Open(Path.GetFileNameWithoutExtension(path), bytes) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Failure($"bundle \"{path}\"", exception);
            return null;
        }
    }

    public static LoadOperation<AssetBundle> OpenAsync(string path) => new(() => Open(path));

    /// <exception cref="InvalidDataException">The data is not a zip file.</exception>
    public static AssetBundle Open(string name, byte[] bytes) => Register(Open(name, bytes, SharedReadLock));

    /// <summary>Opens a folder of source files as a bundle: its file "a/b.png" becomes the asset "Assets/a/b.png".</summary>
    public static AssetBundle OpenFolder(string folder)
    {
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        var paths = files.Select(f => "Assets/" + Path.GetRelativePath(folder, f));
        return Register(new AssetBundle(folder, paths, path => File.ReadAllBytes(folder + path["Assets".Length..]), SharedReadLock));
    }

    /// <summary>Closes all bundles and destroys the assets loaded from them.</summary>
    public static void CloseAll()
    {
        using (SharedReadLock.Enter())
            foreach (var bundle in opened)
                bundle.Close();
    }

    /// <summary>Frees the memory of loaded assets that nothing refers to any more, in all open bundles.</summary>
    public static void DropUnusedAssets()
    {
        using (SharedReadLock.Enter())
        {
            var held = opened.SelectMany(b => b.ReleaseLoaded()).ToArray();
            GC.Collect();
            foreach (var (bundle, path, assets) in held)
                if (assets.TryGetTarget(out var used))
                    bundle.loaded[path] = used;
        }
    }

    public bool Contains(string path) => entries.ContainsKey(path);

    /// <summary>
    /// Loads an asset. Later calls return the same instance. "model.glb#Head" is the asset "Head" of a file with several assets. Null if
    /// the bundle has no asset with this path and type.
    /// </summary>
    public Asset? Load(string path, Type type)
    {
        var (file, part) = BundledAssetFile.Split(path);
        return BundledAssetFile.Select(LoadFile(file), type, part);
    }

    public T? Load<T>(string path) where T : Asset => (T?)Load(path, typeof(T));

    public LoadOperation<Asset> LoadAsync(string path, Type type) => new(() => readLock.RunLowPriority(() => Load(path, type)));

    /// <summary>Loads the first asset of a type from each file of the bundle that has one, on a worker thread.</summary>
    public LoadOperation<IReadOnlyList<Asset>> LoadAllAsync(Type type) =>
        new(() => [.. Paths.Select(p => readLock.RunLowPriority(() => Load(p, type))).OfType<Asset>()]);

    /// <summary>Closes the bundle and destroys all assets loaded from it.</summary>
    public void Close()
    {
        using (readLock.Enter())
        {
            closed = true;
            ImmutableInterlocked.Update(ref opened, all => all.Remove(this));
            foreach (var asset in loaded.Values.SelectMany(a => a))
                asset.IsDestroyed = true;
            loaded.Clear();
        }
    }

    /// <summary>
    /// Opens a bundle that contains everything it needs, such as a scene: references between it and other bundles are not resolved. Other
    /// bundles can therefore be read at the same time.
    /// </summary>
    internal static AssetBundle OpenIsolated(string name, byte[] bytes) => Open(name, bytes, new AssetReadLock());

    private static AssetBundle Open(string name, byte[] bytes, AssetReadLock readLock)
    {
        var reader = new ZipFileReader(new MemoryStream(bytes));
        return new AssetBundle(name, reader.Entries.Select(e => e.FullName), path => reader.Read(path)!, readLock);
    }

    /// <summary>Lets other bundles find assets in this one.</summary>
    private static AssetBundle Register(AssetBundle bundle)
    {
        ImmutableInterlocked.Update(ref opened, all => all.Add(bundle));
        return bundle;
    }

    private Asset[] LoadFile(string path)
    {
        // Assets that are already loaded are returned without waiting for other threads.
        if (loaded.TryGetValue(path, out var known) && known.Length > 0)
            return known;
        using (readLock.Enter())
        {
            if (closed || !entries.TryGetValue(path, out var entry))
                return [];
            if (loaded.TryGetValue(path, out var assets))
                return assets;
            loaded[path] = []; // circular references to a file that is still being read find nothing
            return loaded[path] = Read(entry);
        }
    }

    private Asset[] Read(string entry)
    {
        try
        {
            var assets = AssetReaderRegistry.Read(new BundledAssetFile(entry, read(entry), ReadReferenced));
            foreach (var asset in assets)
                asset.AssetsOfFile = assets;
            return assets;
        }
        catch (Exception exception)
        {
            Log.Failure($"asset \"{entry}\" of bundle \"{Name}\"", exception);
            return [];
        }
    }

    /// <summary>
    /// Returns the assets of a file that an asset of this bundle refers to. The file is searched in this bundle first, and then in all
    /// other open ones.
    /// </summary>
    private Asset[] ReadReferenced(string path) =>
        Contains(path) ? LoadFile(path) : opened.Find(b => b.Contains(path))?.LoadFile(path) ?? [];

    private List<(AssetBundle Bundle, string Path, WeakReference<Asset[]> Assets)> ReleaseLoaded()
    {
        var held = loaded.Select(l => (this, l.Key, new WeakReference<Asset[]>(l.Value))).ToList();
        loaded.Clear();
        return held;
    }
}
