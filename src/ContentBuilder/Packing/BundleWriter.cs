using System.IO.Compression;
using Engine;

namespace ContentBuilder;

/// <summary>Writes asset bundles.</summary>
public static class BundleWriter
{
    /// <summary>Equal assets give equal bytes whenever they are written, so that players download only what has changed.</summary>
    private static readonly DateTimeOffset FixedTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Plans the bundle "res/…" of this name.</summary>
    /// <param name="name">Name below "res/", without extension, in any case.</param>
    /// <param name="sources">What the assets are made from.</param>
    /// <param name="assets">Gives the assets with their paths, "Assets/resources/…".</param>
    public static BuildProduct PlanBundle(string name, IReadOnlyList<SourceFile> sources,
        Func<IEnumerable<(string Path, byte[] Content)>> assets) =>
        new($"res/{name.ToLowerInvariant()}{Bundle.Extension}", sources, () => Zip(assets()));

    public static byte[] Zip(IEnumerable<(string Path, byte[] Content)> files)
    {
        using var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, content) in files)
            {
                var entry = zip.CreateEntry(path, IsStoredUncompressed(path) ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = FixedTime;
                using var stream = entry.Open();
                stream.Write(content);
            }
        }
        return memory.ToArray();
    }

    /// <summary>Sounds and fonts would shrink a little, but the player would wait for them to unpack at each start.</summary>
    private static bool IsStoredUncompressed(string path) =>
        Path.GetExtension(path) is Bundle.Extension or ".png" or ".jpg" or "" or ".wav" or ".ttc" or ".otf";
}
