namespace Engine;

/// <summary>
/// A file of an asset bundle, from which assets are read. <paramref name="read"/> resolves references to other files: it returns the assets
/// of the file at a path, or an empty array if there is no such file.
/// </summary>
public sealed class BundledAssetFile(string path, byte[] bytes, Func<string, Asset[]> read)
{
    /// <summary>Path of the file in its bundle, "Assets/…".</summary>
    public string Path { get; } = path;

    public byte[] Bytes { get; } = bytes;

    /// <summary>File name without extension.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    /// <summary>
    /// Splits a reference such as "model.glb#Head" into the path of the file and the name of one asset in it. The name is null if the
    /// reference has none.
    /// </summary>
    public static (string Path, string? AssetName) Split(string reference) =>
        reference.IndexOf('#') is >= 0 and var mark ? (reference[..mark], reference[(mark + 1)..]) : (reference, null);

    /// <summary>
    /// Returns the first of several assets that has the given type and name; null if there is none.
    /// If the name is null, only the type counts.
    /// </summary>
    public static Asset? Select(Asset[] assets, Type type, string? assetName) =>
        assets.FirstOrDefault(a => type.IsInstanceOfType(a) && (assetName is null || a.Name == assetName));

    /// <summary>
    /// Returns the asset that this file refers to; null if there is none. The reference is a path relative to this file or, if it begins
    /// with "/", to the folder "Assets".
    /// </summary>
    public Asset? Find(string reference, Type type)
    {
        var (path, part) = Split(reference);
        var folder = path.StartsWith('/') ? "/Assets" : "/" + System.IO.Path.GetDirectoryName(Path);
        return Select(read(System.IO.Path.GetFullPath(folder + "/" + path)[1..]), type, part);
    }

    /// <summary>
    /// Returns the asset that a value of a data file refers to, like <see cref="Find(string, Type)"/>. If there is none, logs an error with
    /// file and line and returns null.
    /// </summary>
    public Asset? Find(DataFileNode node, Type type)
    {
        var found = Find(node.Text, type);
        if (found is null)
            Log.Error(node.Error($"\"{node.Key}\": there is no {type.Name} \"{node.Text}\"").Message);
        return found;
    }
}
