namespace Engine;

/// <summary>A file from which assets are made. What it refers to is looked up by <paramref name="find"/>, given a full path and a type.</summary>
public sealed class AssetFile(string path, byte[] bytes, Func<string, Type, Asset?> find)
{
    /// <summary>The path among all assets, "Assets/Resources/…".</summary>
    public string Path { get; } = path;

    public byte[] Bytes { get; } = bytes;

    /// <summary>The file's name without extension.</summary>
    public string Name { get; } = System.IO.Path.GetFileNameWithoutExtension(path);

    /// <summary>
    /// The asset that a file names: by its path beside the file, or by the path below "Assets" when it begins with "/".
    /// Null when there is none.
    /// </summary>
    public Asset? Find(string reference, Type type)
    {
        var folder = reference.StartsWith('/') ? "/Assets" : "/" + System.IO.Path.GetDirectoryName(Path);
        return find(System.IO.Path.GetFullPath(folder + "/" + reference)[1..], type);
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
