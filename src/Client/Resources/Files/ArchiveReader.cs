using System.Diagnostics;
using System.IO.Compression;
using Engine;

namespace ResManager;

/// <summary>Reads the files of one of the game's archives by the paths that <see cref="FileUtils"/> gives.</summary>
public abstract class ArchiveReader
{
    private readonly Archive archive;

    /// <param name="file">The archive. One that cannot be read counts as empty.</param>
    protected ArchiveReader(string file)
    {
        var clock = Stopwatch.StartNew();
        archive = Open(file);
        Log.Info($"{GetType().Name.ToLowerInvariant()} {clock.Elapsed.TotalSeconds}");
    }

    public abstract string AssetsPath { get; }

    /// <summary>The name of the entry that a path means, or null.</summary>
    public abstract string? PathTransform(string path);

    public bool Contains(string path) => IndexOf(path) >= 0;

    public ZipArchiveEntry? GetEntry(string path) => IndexOf(path) is >= 0 and var index ? archive.Entries[index] : null;

    public byte[]? ReadAll(string path) => GetEntry(path) is { } entry ? archive.Read(entry) : null;

    public Stream? GetInputStream(string path) => ReadAll(path) is { } bytes ? new MemoryStream(bytes) : null;

    /// <summary>Copies a file into the data folder. False when there is none or the target lies elsewhere.</summary>
    public bool CopyFile(string source, string destination)
    {
        if (GetEntry(source) is not { } entry || IsFolder(entry) || FileUtils.InDataFolder(destination) is not { } target)
            return false;
        FileUtils.Instance.Write(target, archive.Read(entry));
        return true;
    }

    /// <summary>Copies a folder with all below it into the data folder, where it keeps its path in the archive.</summary>
    public bool CopyDirectory(string? folder, string destination)
    {
        if (string.IsNullOrEmpty(folder) || IndexOf(folder.TrimEnd('/') + "/") is not (>= 0 and var first))
            return false;
        var prefix = archive.Entries[first].FullName;
        foreach (var entry in archive.Entries.Skip(first).TakeWhile(e => e.FullName.StartsWith(prefix, StringComparison.Ordinal)))
        {
            if (FileUtils.InDataFolder($"{destination}/{entry.FullName}") is not { } target)
                return false;
            if (IsFolder(entry))
                Directory.CreateDirectory(target);
            else
                FileUtils.Instance.Write(target, archive.Read(entry));
        }
        return true;
    }

    private static Archive Open(string file)
    {
        try
        {
            return Archive.At(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            Log.Failure($"archive \"{file}\"", exception);
            return Archive.Empty;
        }
    }

    private static bool IsFolder(ZipArchiveEntry entry) => entry.FullName.EndsWith('/');

    private int IndexOf(string path) => PathTransform(path.Replace('\\', '/')) is { } name ? archive.IndexOf(name) : -1;
}
