using System.Collections.Concurrent;
using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// An asset bundle: a zip file whose entries are the assets, under their paths. An asset may name assets of other bundles;
/// they are found while those bundles are open. Letter case does not matter in paths. Bundles may be used on any thread.
/// </summary>
public sealed class Bundle
{
    public const string Extension = ".bundle";

    /// <summary>Held while an asset is read, with all that it refers to: one asset exists once, whoever asks first.</summary>
    private static readonly AssetReadLock SharedReadLock = new();

    /// <summary>Nobody who opens a bundle waits for those who read.</summary>
    private static ImmutableList<Bundle> opened = [];

    private readonly AssetReadLock readLock;
    private readonly Func<string, byte[]> read;
    private readonly Dictionary<string, string> entries = new(StringComparer.OrdinalIgnoreCase);
    private readonly ConcurrentDictionary<string, Asset[]> loaded = new(StringComparer.OrdinalIgnoreCase);
    private bool closed;

    private Bundle(string name, IEnumerable<string> paths, Func<string, byte[]> read, AssetReadLock gate)
    {
        (Name, this.read, this.readLock) = (name, read, gate);
        foreach (var path in paths)
            entries.TryAdd(path, path);
    }

    public string Name { get; }

    /// <summary>The paths of all assets, as they were written.</summary>
    public IReadOnlyCollection<string> Paths => entries.Values;

    /// <summary>
    /// Opens a bundle on disk or inside another archive, see <see cref="Archive.ReadFile"/>. Null when it cannot be read; if it is
    /// there the log says why.
    /// </summary>
    public static Bundle? Open(string path)
    {
        try
        {
            return Archive.ReadFile(path) is { } bytes ? Open(Path.GetFileNameWithoutExtension(path), bytes) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Failure($"bundle \"{path}\"", exception);
            return null;
        }
    }

    public static LoadOperation<Bundle> OpenAsync(string path) => new(() => Open(path));

    /// <exception cref="InvalidDataException">The bytes are no zip file.</exception>
    public static Bundle Open(string name, byte[] bytes) => Share(Open(name, bytes, SharedReadLock));

    /// <summary>Takes a folder for a bundle, to use its files as they are written: "a/b.png" in it is the asset "Assets/a/b.png".</summary>
    public static Bundle OpenFolder(string folder)
    {
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        var paths = files.Select(f => "Assets/" + Path.GetRelativePath(folder, f).Replace('\\', '/'));
        return Share(new Bundle(folder, paths, path => File.ReadAllBytes(folder + path["Assets".Length..]), SharedReadLock));
    }

    /// <summary>Closes all bundles and destroys what was loaded from them.</summary>
    public static void CloseAll()
    {
        using (SharedReadLock.Enter())
            foreach (var bundle in opened)
                bundle.Close();
    }

    /// <summary>Forgets loaded assets that nothing refers to any more.</summary>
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
    /// Loads an asset once and hands out the same one from then on. "model.glb#Head" is the asset "Head" of a file with several.
    /// Null when there is none of this path and type.
    /// </summary>
    public Asset? Load(string path, Type type)
    {
        var (file, part) = AssetFile.Split(path);
        return AssetFile.Select(LoadFile(file), type, part);
    }

    public T? Load<T>(string path) where T : Asset => (T?)Load(path, typeof(T));

    public LoadOperation<Asset> LoadAsync(string path, Type type) => new(() => readLock.Behind(() => Load(path, type)));

    /// <summary>Loads every asset of the type; the result is the list of them.</summary>
    public LoadOperation<IReadOnlyList<Asset>> LoadAllAsync(Type type) =>
        new(() => [.. Paths.Select(p => readLock.Behind(() => Load(p, type))).OfType<Asset>()]);

    /// <summary>Closes the bundle and destroys every asset loaded from it.</summary>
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
    /// Opens a bundle that holds all it needs and in which no other bundle finds anything, as those of scenes. While it is read, so can be
    /// the others.
    /// </summary>
    internal static Bundle OpenIsolated(string name, byte[] bytes) => Open(name, bytes, new AssetReadLock());

    private static Bundle Open(string name, byte[] bytes, AssetReadLock gate)
    {
        var archive = new Archive(new MemoryStream(bytes));
        return new Bundle(name, archive.Entries.Select(e => e.FullName), path => archive.Read(path)!, gate);
    }

    /// <summary>Lets the other bundles find assets in this one.</summary>
    private static Bundle Share(Bundle bundle)
    {
        ImmutableInterlocked.Update(ref opened, all => all.Add(bundle));
        return bundle;
    }

    private Asset[] LoadFile(string path)
    {
        // What is there is handed out without waiting for those who read something else.
        if (loaded.TryGetValue(path, out var known) && known.Length > 0)
            return known;
        using (readLock.Enter())
        {
            if (closed || !entries.TryGetValue(path, out var entry))
                return [];
            if (loaded.TryGetValue(path, out var assets))
                return assets;
            loaded[path] = []; // what refers back to a file that is still being read finds nothing
            return loaded[path] = Read(entry);
        }
    }

    private Asset[] Read(string entry)
    {
        try
        {
            var assets = AssetFileTypes.Read(new AssetFile(entry, read(entry), ReadReferenced));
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

    /// <summary>Reads a file that an asset of this bundle refers to: from here, else from the other open bundles.</summary>
    private Asset[] ReadReferenced(string path) =>
        Contains(path) ? LoadFile(path) : opened.Find(b => b.Contains(path))?.LoadFile(path) ?? [];

    private List<(Bundle Bundle, string Path, WeakReference<Asset[]> Assets)> ReleaseLoaded()
    {
        var held = loaded.Select(l => (this, l.Key, new WeakReference<Asset[]>(l.Value))).ToList();
        loaded.Clear();
        return held;
    }
}
