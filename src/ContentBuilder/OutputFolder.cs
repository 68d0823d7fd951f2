using Engine;

namespace ContentBuilder;

/// <summary>
/// The folder with the results: the installed package "game.zip", and beside it the folder "pkg" with the same resources, as an
/// update server offers them.
/// </summary>
internal sealed class OutputFolder(string root)
{
    private const string Package = "game.zip";
    private const string Resources = "pkg/";

    /// <summary>A resource of the last build, or null.</summary>
    public byte[]? Read(string name) => File.Exists(PathOf(name)) ? File.ReadAllBytes(PathOf(name)) : null;

    public void Write(IReadOnlyList<GameFile> files)
    {
        var growing = Path.Combine(root, "growing");
        Delete(growing);
        foreach (var file in files.Where(f => f.Path.StartsWith(Resources)))
        {
            var path = Path.Combine(growing, file.Path);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, file.Content);
        }
        Delete(Path.Combine(root, Resources));
        Directory.Move(Path.Combine(growing, Resources), Path.Combine(root, Resources));
        Delete(growing);
        SafeFile.Write(Path.Combine(root, Package), Bundles.Zip(WithFolders(files)));
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    /// <summary>Puts an entry for each folder before its files, since the game copies whole folders out of its package.</summary>
    private static IEnumerable<(string Path, byte[] Content)> WithFolders(IEnumerable<GameFile> files)
    {
        var folders = new HashSet<string>();
        foreach (var file in files.OrderBy(f => f.Path, StringComparer.Ordinal))
        {
            var path = "assets/" + file.Path;
            for (var slash = path.IndexOf('/'); slash >= 0; slash = path.IndexOf('/', slash + 1))
                if (folders.Add(path[..(slash + 1)]))
                    yield return (path[..(slash + 1)], []);
            yield return (path, file.Content);
        }
    }

    private string PathOf(string name) => Path.Combine(root, Resources, name);
}
