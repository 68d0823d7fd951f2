namespace Engine;

/// <summary>
/// An asset bundle: a zip file whose entries are the assets, under their lower-case paths. An asset may name assets of
/// other bundles by path; they are found while those bundles are open.
/// </summary>
public sealed class Bundle
{
    public const string Extension = ".bundle";

    private Bundle(string name) => Name = name;

    public string Name { get; }

    /// <summary>The paths of all assets.</summary>
    public IReadOnlyCollection<string> Paths => throw new NotImplementedException();

    /// <summary>Opens a bundle on disk or, by a path that goes on below a zip file, inside another archive. Null when it cannot be read.</summary>
    public static Bundle? Open(string path) => throw new NotImplementedException();

    public static Bundle? Open(string name, byte[] bytes) => throw new NotImplementedException();

    public static LoadOperation<Bundle> OpenAsync(string path) => throw new NotImplementedException();

    /// <summary>Closes all bundles and destroys what was loaded from them.</summary>
    public static void CloseAll() => throw new NotImplementedException();

    /// <summary>Forgets loaded assets that nothing refers to any more.</summary>
    public static void DropUnusedAssets() => throw new NotImplementedException();

    public bool Contains(string path) => throw new NotImplementedException();

    /// <summary>Loads an asset once and hands out the same one from then on. Null when there is none of this path and type.</summary>
    public Asset? Load(string path, Type type) => throw new NotImplementedException();

    public T? Load<T>(string path) where T : Asset => (T?)Load(path, typeof(T));

    public LoadOperation<Asset> LoadAsync(string path, Type type) => throw new NotImplementedException();

    /// <summary>Loads every asset of the type; the result is the list of them.</summary>
    public LoadOperation<IReadOnlyList<Asset>> LoadAllAsync(Type type) => throw new NotImplementedException();

    /// <summary>Closes the bundle and destroys every asset loaded from it.</summary>
    public void Close() => throw new NotImplementedException();
}
