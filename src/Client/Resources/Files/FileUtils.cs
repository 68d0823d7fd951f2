using System.Collections.Concurrent;
using Engine;
using GameHost;

namespace ResManager;

/// <summary>
/// Finds and reads files by name. The update folder takes precedence over the expansion archive, and that over the installed package. The
/// search paths are set at startup; reading and writing is thread-safe.
/// </summary>
public sealed class FileUtils
{
    private static readonly PerGame<FileUtils> Current = new(() => new FileUtils());

    /// <summary>
    /// Full paths of the files that were found in the search paths, by the name under which they were requested. Missing files are not
    /// cached, because a download may add them at any time.
    /// </summary>
    private readonly ConcurrentDictionary<string, string> cachedEntries = [];
    private readonly List<string> searchPathArray = [];

    public static FileUtils Instance => Current.Value;

    /// <summary>Whether an expansion archive is in use.</summary>
    public bool IsUseObb { get; set; }

    public IReadOnlyList<string> SearchPathArray => searchPathArray;

    /// <summary>
    /// Returns the full path of a file in the game's data folder. The argument can be a full path, or relative to the folder. Returns null
    /// if the file would be outside the folder.
    /// </summary>
    public static string? InDataFolder(string path) =>
        SafePathResolver.IsInside(path, GameFolders.Data) ? path : SafePathResolver.Join(GameFolders.Data, path);

    public void AddSearchPath(string path, bool front) => searchPathArray.Insert(front ? 0 : searchPathArray.Count, path);

    /// <summary>The full path of a name; an empty string if there is no such file.</summary>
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

    /// <summary>Whether a full path is a file in an archive or in the data folder.</summary>
    public bool IsFileInSearchPath(string fullPath) => ArchiveOf(fullPath) is { } archive
        ? archive.Contains(fullPath)
        : SafePathResolver.IsInside(fullPath, GameFolders.Data) && File.Exists(fullPath);

    public bool IsFileExit(string? name) => FullPathForFilename(name).Length > 0;

    public bool IsDirectoryExit(string? path) => Directory.Exists(path);

    /// <summary>The content of a file found by name, or null.</summary>
    public byte[]? GetDataFromFile(string? name) => Read(name, (archive, path) => archive.ReadAll(path), ReadFile);

    /// <summary>Like <see cref="GetDataFromFile"/>, but returns a stream, for large files. The caller closes it.</summary>
    public Stream? GetInputStream(string? name) => Read(name, (archive, path) => archive.GetInputStream(path), File.OpenRead);

    public byte[] ReadFile(string path) => File.ReadAllBytes(path);

    /// <summary>
    /// Writes a file so that it is never half-written. Removes its name from the cache of found files, so that the new file is found from
    /// now on.
    /// </summary>
    public void Write(string path, ReadOnlySpan<byte> bytes)
    {
        AtomicFileWriter.Write(path, bytes);
        path = path.Replace('\\', '/');
        foreach (var folder in searchPathArray)
            if (path.StartsWith(folder, StringComparison.Ordinal))
                cachedEntries.TryRemove(path[folder.Length..].TrimStart('/'), out _);
    }

    /// <summary>Copies a file from the package or the data folder into the data folder.</summary>
    public void Copy(string? source, string? destination)
    {
        if (source is null || destination is null)
            Log.Info("Source path or destination path can not null when copy");
        else if (source == destination)
            Log.Info($"Source path and destination path can not same when copy : {source}");
        else if (!SafePathResolver.IsInside(source, GameFolders.Data))
            ApkReader.Instance.CopyFile(source, destination);
        else if (!File.Exists(source))
            Log.Info($"Source file not exists persistentDataPath : {source}");
        else if (InDataFolder(destination) is { } target)
            Write(target, ReadFile(source));
    }

    /// <summary>
    /// Deletes everything in a folder, including read-only files, but not the folder itself. Symbolic links are deleted, not followed.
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
    /// Where a file from a URL is stored: in the data folder, under the URL's path without its host. Empty if that is outside the data
    /// folder or among the client's own files.
    /// </summary>
    public string GetHttpToLocalPath(string url)
    {
        var address = url.Replace("https://", "").Replace("http://", "");
        var slash = address.IndexOf('/');
        var path = slash < 0 ? null : SafePathResolver.Join(GameFolders.Data, address[slash..]);
        return path is null || SafePathResolver.IsInside(Path.Join(path, "any"), Util.DataPath) ? "" : path;
    }

    /// <summary>The part of a packaged file's path after the package's own path.</summary>
    public string SubAndroidAssetsPath(string fullPath) => fullPath[GameFolders.PackagedContent.Length..];

    public void PurgeCachedEntries() => cachedEntries.Clear();

    private T? Read<T>(string? name, Func<ArchiveReader, string, T?> readPacked, Func<string, T> readFile) where T : class
    {
        var path = FullPathForFilename(name);
        if (path.Length == 0)
            return null;
        return ArchiveOf(path) is { } archive ? readPacked(archive, path) : readFile(path);
    }

    /// <summary>Returns the reader of the archive that contains the file at this path; null if it is an ordinary file on disk.</summary>
    private ArchiveReader? ArchiveOf(string path)
    {
        if (path.StartsWith(GameFolders.PackagedContent, StringComparison.Ordinal))
            return ApkReader.Instance;
        return IsUseObb && path.StartsWith(ObbReader.Instance.AssetsPath, StringComparison.Ordinal) ? ObbReader.Instance : null;
    }
}
