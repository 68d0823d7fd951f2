using Engine;

namespace ContentBuilder;

/// <summary>
/// The output folder of a build, with the installed package "game.zip" and, in the folder "pkg", the same resources as separate files for
/// an update server.
/// </summary>
internal sealed class BuildOutputFolder(string root)
{
    private const string Package = "game.zip";

    /// <summary>Linux error code for opening a file that another process has locked.</summary>
    private const int FileLockedError = 11;

    private static readonly TimeSpan LockPollInterval = TimeSpan.FromSeconds(0.1);

    /// <summary>Order of the files in the package. An ordinal comparison keeps the files of a folder together.</summary>
    private static readonly StringComparer PathOrder = StringComparer.Ordinal;

    private readonly string resources = Path.Combine(root, BuiltPackageFile.Resources);

    /// <summary>
    /// Locks the output folder, so that no other process builds into it until the returned object is disposed.
    /// Waits while it is already locked.
    /// </summary>
    public static IDisposable Lock(string root)
    {
        Directory.CreateDirectory(root);
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(root, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException exception) when (exception.HResult == FileLockedError)
            {
                Thread.Sleep(LockPollInterval);
            }
        }
    }

    /// <summary>Returns the content of a file from the last build, such as "res/config.bundle"; null if there is none.</summary>
    public byte[]? Read(string name)
    {
        var path = Path.Combine(resources, name);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public void Write(IReadOnlyList<BuiltPackageFile> files)
    {
        var temporary = resources + ".new";
        Delete(temporary);
        foreach (var file in files.Where(f => f.Folder == BuiltPackageFile.Resources))
        {
            var path = Path.Combine(temporary, file.Name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, file.Content);
        }
        Delete(resources);
        Directory.Move(temporary, resources);
        AtomicFileWriter.Write(Path.Combine(root, Package), AssetBundleWriter.Zip(WithFolders(files.Where(f => f.IsInstalled))));
    }

    private static void Delete(string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Returns the files of the package, with an additional entry for each folder before its files, since the game copies whole folders out
    /// of its package.
    /// </summary>
    private static IEnumerable<(string Path, byte[] Content)> WithFolders(IEnumerable<BuiltPackageFile> files)
    {
        var folders = new HashSet<string>();
        foreach (var (path, content) in files.Select(f => (Path: $"assets/{f.Folder}/{f.Name}", f.Content)).OrderBy(f => f.Path, PathOrder))
        {
            for (var slash = path.IndexOf('/'); slash >= 0; slash = path.IndexOf('/', slash + 1))
                if (folders.Add(path[..(slash + 1)]))
                    yield return (path[..(slash + 1)], []);
            yield return (path, content);
        }
    }
}
