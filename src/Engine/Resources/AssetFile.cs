namespace Engine;

/// <summary>
/// A file from which assets are made. What it refers to is looked up by <paramref name="read"/>, which gives the assets of
/// another file by its path, none when there is no such file.
/// </summary>
public sealed class AssetFile(string path, byte[] bytes, Func<string, Asset[]> read)
{
    /// <summary>The path among all assets, "Assets/…".</summary>
    public string Path { get; } = path;

    public byte[] Bytes { get; } = bytes;

    /// <summary>The file's name without extension.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    /// <summary>Splits "model.glb#Head", the asset "Head" of a file with several, into path and name.</summary>
    public static (string Path, string? Part) Split(string reference) =>
        reference.IndexOf('#') is >= 0 and var mark ? (reference[..mark], reference[(mark + 1)..]) : (reference, null);

    /// <summary>The first of a file's assets that has the type and, if one is given, the name.</summary>
    public static Asset? Select(Asset[] assets, Type type, string? part) =>
        assets.FirstOrDefault(a => type.IsInstanceOfType(a) && (part is null || a.Name == part));

    /// <summary>
    /// The asset that this file names: by its path beside the file, or by the path below "Assets" when it begins with "/".
    /// Null when there is none.
    /// </summary>
    public Asset? Find(string reference, Type type)
    {
        var (path, part) = Split(reference);
        var folder = path.StartsWith('/') ? "/Assets" : "/" + System.IO.Path.GetDirectoryName(Path);
        return Select(read(System.IO.Path.GetFullPath(folder + "/" + path)[1..]), type, part);
    }

    /// <summary>As <see cref="Find(string, Type)"/> for a value of a data file, with a line in the log when the asset is missing.</summary>
    public Asset? Find(DataNode node, Type type)
    {
        var found = Find(node.Text, type);
        if (found is null)
            Log.Error(node.Error($"\"{node.Key}\": there is no {type.Name} \"{node.Text}\"").Message);
        return found;
    }
}
