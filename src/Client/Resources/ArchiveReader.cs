using System.Diagnostics;
using System.IO.Compression;
using Engine;

namespace ResManager;

/// <summary>Reads the files of one of the game's archives by the paths that <see cref="FileUtils"/> gives.</summary>
public abstract class ArchiveReader
{
    private readonly Archive? archive;

    /// <summary>An archive that cannot be read counts as empty.</summary>
    protected ArchiveReader(string file)
    {
        var clock = Stopwatch.StartNew();
        try
        {
            archive = Archive.At(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            Log.Failure($"archive \"{file}\"", failure);
        }
        Log.Info($"{GetType().Name.ToLowerInvariant()} {clock.Elapsed.TotalSeconds}");
    }

    public abstract string AssetsPath { get; }

    /// <summary>The name of the entry that a path means, or null.</summary>
    public abstract string? PathTransform(string path);

    public bool Contains(string path) => GetEntry(path) is not null;

    public ZipArchiveEntry? GetEntry(string path) => IndexOf(path) is >= 0 and var index ? archive!.Entries[index] : null;

    public byte[]? ReadAll(string path) => GetEntry(path) is { } entry ? archive!.Read(entry) : null;

    /// <summary>Copies a file into the data folder. False when there is none or the target lies elsewhere.</summary>
    public bool CopyFile(string source, string destination) =>
        GetEntry(source) is { } entry && !IsFolder(entry) && FileUtils.InDataFolder(destination) is { } target && Write(entry, target);

    /// <summary>Copies a folder with all below it into the data folder, where it keeps its path in the archive.</summary>
    public bool CopyDirectory(string? folder, string destination)
    {
        if (string.IsNullOrEmpty(folder) || FileUtils.InDataFolder(destination) is not { } root)
            return false;
        var first = IndexOf(folder.TrimEnd('/') + "/");
        if (first < 0)
            return false;
        var prefix = archive!.Entries[first].FullName;
        foreach (var entry in archive.Entries.Skip(first).TakeWhile(e => e.FullName.StartsWith(prefix, StringComparison.Ordinal)))
            if (SafePath.Join(root, entry.FullName) is not { } target || !(IsFolder(entry) ? MakeFolder(target) : Write(entry, target)))
                return false;
        return true;
    }

    private static bool IsFolder(ZipArchiveEntry entry) => entry.FullName.EndsWith('/');

    private static bool MakeFolder(string path) => Directory.CreateDirectory(path).Exists;

    private int IndexOf(string path) => PathTransform(path.Replace('\\', '/')) is { } name && archive is not null ? archive.IndexOf(name) : -1;

    private bool Write(ZipArchiveEntry entry, string target)
    {
        FileUtils.Instance.Write(target, archive!.Read(entry));
        return true;
    }
}
