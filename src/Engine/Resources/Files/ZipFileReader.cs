using System.Collections.Concurrent;
using System.IO.Compression;

namespace Engine;

/// <summary>A zip file whose entries are read by name. Thread-safe.</summary>
public sealed class ZipFileReader
{
    private static readonly ConcurrentDictionary<string, ZipFileReader> OpenArchives = [];

    private readonly ZipArchive zip;
    private readonly Dictionary<string, int> indices = [];
    private readonly DateTime lastWriteTime;

    /// <summary>Opens a zip file.</summary>
    /// <exception cref="InvalidDataException">The stream is not a zip file.</exception>
    public ZipFileReader(Stream content)
    {
        zip = new ZipArchive(content, ZipArchiveMode.Read);
        Entries = zip.Entries;
        for (var i = 0; i < Entries.Count; i++)
            indices.TryAdd(Entries[i].FullName, i);
    }

    private ZipFileReader(string path) : this(File.OpenRead(path)) => lastWriteTime = File.GetLastWriteTimeUtc(path);

    /// <summary>An archive without entries: a zip file that consists only of its end record.</summary>
    public static ZipFileReader Empty { get; } = new(new MemoryStream([.. "PK\x05\x06"u8, .. new byte[18]]));

    /// <summary>All entries of the zip file, in the order in which it lists them.</summary>
    public IReadOnlyList<ZipArchiveEntry> Entries { get; }

    /// <summary>The archive at a path. It is opened once for all callers, and again after the file was replaced.</summary>
    public static ZipFileReader At(string path) => OpenArchives.AddOrUpdate(path, static p => new ZipFileReader(p),
        static (p, open) => open.lastWriteTime == File.GetLastWriteTimeUtc(p) ? open : new ZipFileReader(p));

    /// <summary>
    /// Reads a file from disk or, if the path continues after a zip file, an entry of that archive: "/game.zip/res/a" and
    /// "jar:file:///game.zip!/res/a" both refer to the entry "res/a". Null if there is none.
    /// </summary>
    public static byte[]? ReadFile(string path)
    {
        if (File.Exists(path))
            return File.ReadAllBytes(path);
        path = path.Replace("jar:file://", "");
        for (var slash = path.LastIndexOf('/'); slash > 0; slash = path.LastIndexOf('/', slash - 1))
            if (path[..slash].TrimEnd('!') is var zip && File.Exists(zip))
                return At(zip).Read(path[(slash + 1)..]);
        return null;
    }

    /// <summary>Returns the index in <see cref="Entries"/> of the entry with this full name, or −1 if there is none.</summary>
    public int IndexOf(string name) => indices.GetValueOrDefault(name, -1);

    public byte[]? Read(string name) => IndexOf(name) is >= 0 and var index ? Read(Entries[index]) : null;

    public byte[] Read(ZipArchiveEntry entry)
    {
        lock (zip)
        {
            var bytes = new byte[entry.Length];
            using var content = entry.Open();
            content.ReadExactly(bytes);
            return bytes;
        }
    }
}
