using System.Diagnostics;
using System.IO.Compression;
using Engine;

namespace ResManager;

/// <summary>Reads files from one of the game's archives, by paths that <see cref="FileUtils"/> has found.</summary>
public abstract class ArchiveReader
{
    private readonly ZipFileReader reader;

    /// <summary>Opens an archive, and logs how many seconds that took.</summary>
    /// <param name="file">Path of the archive. An archive that cannot be read is treated as empty.</param>
    protected ArchiveReader(string file)
    {
        var clock = Stopwatch.StartNew();
        reader = Open(file);
        Log.Info($"{GetType().Name.ToLowerInvariant()} {clock.Elapsed.TotalSeconds}");
    }

    public abstract string AssetsPath { get; }

    /// <summary>The name of the archive entry for a path; null if the path is not in this archive.</summary>
    public abstract string? PathTransform(string path);

    public bool Contains(string path) => IndexOf(path) >= 0;

    public ZipArchiveEntry? GetEntry(string path) => IndexOf(path) is >= 0 and var index ? reader.Entries[index] : null;

    public byte[]? ReadAll(string path) => GetEntry(path) is { } entry ? reader.Read(entry) : null;

    public Stream? GetInputStream(string path) => ReadAll(path) is { } bytes ? new MemoryStream(bytes) : null;

    /// <summary>
    /// Copies a file into the data folder. Returns false if there is no such file, or the destination is outside that folder.
    /// </summary>
    public bool CopyFile(string source, string destination)
    {
        if (GetEntry(source) is not { } entry || IsFolder(entry) || FileUtils.InDataFolder(destination) is not { } target)
            return false;
        FileUtils.Instance.Write(target, reader.Read(entry));
        return true;
    }

    /// <summary>Copies a folder and everything in it into the data folder, where it keeps its path in the archive.</summary>
    public bool CopyDirectory(string? folder, string destination)
    {
        if (string.IsNullOrEmpty(folder) || IndexOf(folder.TrimEnd('/') + "/") is not (>= 0 and var first))
            return false;
        var prefix = reader.Entries[first].FullName;
        foreach (var entry in reader.Entries.Skip(first).TakeWhile(e => e.FullName.StartsWith(prefix, StringComparison.Ordinal)))
        {
            if (FileUtils.InDataFolder($"{destination}/{entry.FullName}") is not { } target)
                return false;
            if (IsFolder(entry))
                Directory.CreateDirectory(target);
            else
                FileUtils.Instance.Write(target, reader.Read(entry));
        }
        return true;
    }

    private static ZipFileReader Open(string file)
    {
        try
        {
            return ZipFileReader.At(file);
        }
        catch (Exception exception)
            when (exception is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            Log.Failure($"archive \"{file}\"", exception);
            return ZipFileReader.Empty;
        }
    }

    private static bool IsFolder(ZipArchiveEntry entry) => entry.FullName.EndsWith('/');

    private int IndexOf(string path) => PathTransform(path.Replace('\\', '/')) is { } name ? reader.IndexOf(name) : -1;
}
