namespace Engine;

/// <summary>
/// A file from which assets are read. <paramref name="read"/> resolves references to other files: it returns the assets of the file at a
/// path, or an empty array if there is no such file.
/// </summary>
public sealed class AssetFile(string path, byte[] bytes, Func<string, Asset[]> read)
{
    /// <summary>Path of the file in its bundle, "Assets/…".</summary>
    public string Path { get; } = path;

    public byte[] Bytes { get; } = bytes;

    /// <summary>File name without extension.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    /// <summary>Splits a reference into path and name: "model.glb#Head" is the asset "Head" of a file with several assets.</summary>
    public static (string Path, string? AssetName) Split(string reference) =>
        reference.IndexOf('#') is >= 0 and var mark ? (reference[..mark], reference[(mark + 1)..]) : (reference, null);

    /// <summary>The first of a file's assets with the given type and, unless it is null, the given name.</summary>
    public static Asset? Select(Asset[] assets, Type type, string? assetName) =>
        assets.FirstOrDefault(a => type.IsInstanceOfType(a) && (assetName is null || a.Name == assetName));

    /// <summary>
    /// Finds the asset that this file refers to, by a path relative to the file, or relative to "Assets" if it begins with "/". Null if
    /// there is none.
    /// </summary>
    public Asset? Find(string reference, Type type)
    {
        var (path, part) = Split(reference);
        var folder = path.StartsWith('/') ? "/Assets" : "/" + System.IO.Path.GetDirectoryName(Path);
        return Select(read(System.IO.Path.GetFullPath(folder + "/" + path)[1..]), type, part);
    }

    /// <summary>Like <see cref="Find(string, Type)"/>, for a reference in a data file. Logs an error if the asset is missing.</summary>
    public Asset? Find(DataNode node, Type type)
    {
        var found = Find(node.Text, type);
        if (found is null)
            Log.Error(node.Error($"\"{node.Key}\": there is no {type.Name} \"{node.Text}\"").Message);
        return found;
    }
}
