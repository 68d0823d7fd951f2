using System.Collections.Concurrent;
using Engine;
using GameHost;

namespace ResManager;

/// <summary>
/// Finds and reads files by name: what the update folder holds hides the same name in the expansion archive, and that
/// hides the installed package. The search paths are set at the start; files may be read and written on any thread.
/// </summary>
public sealed class FileUtils
{
    private static readonly PerGame<FileUtils> Current = new(() => new FileUtils());

    /// <summary>Where each name was found. Misses are not kept: a download may bring the file at any time.</summary>
    private readonly ConcurrentDictionary<string, string> cachedEntries = [];
    private readonly List<string> searchPathArray = [];

    public static FileUtils Instance => Current.Value;

    /// <summary>An expansion archive is in use.</summary>
    public bool IsUseObb { get; set; }

    public IReadOnlyList<string> SearchPathArray => searchPathArray;

    /// <summary>The path itself when it is in the data folder, else the path of that name below it; null when it leads out of it.</summary>
    public static string? InDataFolder(string path) =>
        SafePath.IsInside(path, GameFolders.Data) ? path : SafePath.Join(GameFolders.Data, path);

    public void AddSearchPath(string path, bool front) => searchPathArray.Insert(front ? 0 : searchPathArray.Count, path);

    /// <summary>The full path of a name, or the empty text.</summary>
    public string FullPathForFilename(string? name)
    {
        name = name?.Replace('\\', '/') ?? "";
        if (cachedEntries.TryGetValue(name, out var known))
            return known;
        var isFull = Path.IsPathRooted(name) || name.StartsWith(GameFolders.PackagedContent, StringComparison.Ordinal);
        var found = isFull
            ? IsFileInSearchPath(name) ? name : null
            : searchPathArray.Select(folder => Path.Join(folder, name)).FirstOrDefault(IsFileInSearchPath);
        if (found is null)
            return "";
        cachedEntries[name] = found;
        return found;
    }

    /// <summary>Whether a full path names a file in the place where it belongs.</summary>
    public bool IsFileInSearchPath(string fullPath) => ArchiveOf(fullPath) is { } archive
        ? archive.Contains(fullPath)
        : SafePath.IsInside(fullPath, GameFolders.Data) && File.Exists(fullPath);

    public bool IsFileExit(string? name) => FullPathForFilename(name).Length > 0;

    public bool IsDirectoryExit(string? path) => Directory.Exists(path);

    /// <summary>The content of a file found by name, or null.</summary>
    public byte[]? GetDataFromFile(string? name) => Read(name, (archive, path) => archive.ReadAll(path), ReadFile);

    /// <summary>As <see cref="GetDataFromFile"/>, for long files that are read piece by piece. The caller closes it.</summary>
    public Stream? GetInputStream(string? name) => Read(name, (archive, path) => archive.GetInputStream(path), File.OpenRead);

    public byte[] ReadFile(string path) => File.ReadAllBytes(path);

    /// <summary>Writes a file whole or not at all. From then on its name leads to it, whatever was found before.</summary>
    public void Write(string path, ReadOnlySpan<byte> bytes)
    {
        AtomicFile.Write(path, bytes);
        path = path.Replace('\\', '/');
        foreach (var folder in searchPathArray)
            if (path.StartsWith(folder, StringComparison.Ordinal))
                cachedEntries.TryRemove(path[folder.Length..].TrimStart('/'), out _);
    }

    /// <summary>Copies a file of the package or the data folder into the data folder.</summary>
    public void Copy(string? source, string? destination)
    {
        if (source is null || destination is null)
            Log.Info("Source path or destination path can not null when copy");
        else if (source == destination)
            Log.Info($"Source path and destination path can not same when copy : {source}");
        else if (!SafePath.IsInside(source, GameFolders.Data))
            ApkReader.Instance.CopyFile(source, destination);
        else if (!File.Exists(source))
            Log.Info($"Source file not exists persistentDataPath : {source}");
        else if (InDataFolder(destination) is { } target)
            Write(target, ReadFile(source));
    }

    /// <summary>
    /// Deletes all that the folder holds, read-only files too; the folder itself stays. Of a link only the link goes: what it leads to is
    /// not the game's.
    /// </summary>
    public void ClearFolder(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var entry in new DirectoryInfo(folder).GetFileSystemInfos())
        {
            if (entry.LinkTarget is null && entry is DirectoryInfo)
                ClearFolder(entry.FullName);
            else if (entry.LinkTarget is null)
                entry.Attributes = FileAttributes.Normal;
            entry.Delete();
        }
    }

    /// <summary>
    /// Where the file of a web address is kept: below the data folder, under the address without its host. Empty when that would lead out
    /// of the data folder or to the client's own files.
    /// </summary>
    public string GetHttpToLocalPath(string url)
    {
        var address = url.Replace("https://", "").Replace("http://", "");
        var slash = address.IndexOf('/');
        var path = slash < 0 ? null : SafePath.Join(GameFolders.Data, address[slash..]);
        return path is null || SafePath.IsInside(Path.Join(path, "any"), Util.DataPath) ? "" : path;
    }

    /// <summary>What the path of a packaged file says behind the package's own path.</summary>
    public string SubAndroidAssetsPath(string fullPath) => fullPath[GameFolders.PackagedContent.Length..];

    public void PurgeCachedEntries() => cachedEntries.Clear();

    private T? Read<T>(string? name, Func<ArchiveReader, string, T?> readPacked, Func<string, T> readFile) where T : class
    {
        var path = FullPathForFilename(name);
        if (path.Length == 0)
            return null;
        return ArchiveOf(path) is { } archive ? readPacked(archive, path) : readFile(path);
    }

    /// <summary>The archive that a full path leads into; null for a file on disk.</summary>
    private ArchiveReader? ArchiveOf(string path)
    {
        if (path.StartsWith(GameFolders.PackagedContent, StringComparison.Ordinal))
            return ApkReader.Instance;
        return IsUseObb && path.StartsWith(ObbReader.Instance.AssetsPath, StringComparison.Ordinal) ? ObbReader.Instance : null;
    }
}
