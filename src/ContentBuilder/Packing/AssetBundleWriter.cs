using System.IO.Compression;
using Engine;

namespace ContentBuilder;

/// <summary>Writes asset bundles.</summary>
public static class AssetBundleWriter
{
    /// <summary>
    /// Time stamp of all files in a bundle. It never changes, so that equal assets give equal bytes and players
    /// download only what has changed.
    /// </summary>
    private static readonly DateTimeOffset EntryTimestamp = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Returns the rule for an asset bundle, which the build creates only if its sources have changed.</summary>
    /// <param name="name">The bundle's path in the folder res, without extension. It is converted to lower case.</param>
    /// <param name="sources">The files from which the assets are built.</param>
    /// <param name="assets">Builds the assets. Their paths begin with Assets/resources/.</param>
    public static BuildRule PlanBundle(
        string name, IReadOnlyList<SourceFile> sources, Func<IEnumerable<(string Path, byte[] Content)>> assets) =>
        new($"res/{name.ToLowerInvariant()}{AssetBundle.Extension}", sources, () => Zip(assets()));

    public static byte[] Zip(IEnumerable<(string Path, byte[] Content)> files)
    {
        using var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (path, content) in files)
            {
                var entry = zip.CreateEntry(path, IsStoredUncompressed(path) ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = EntryTimestamp;
                using var stream = entry.Open();
                stream.Write(content);
            }
        }
        return memory.ToArray();
    }

    /// <summary>
    /// Returns whether a bundle contains this file without compression. Images and bundles are already compressed. Sounds and fonts would
    /// shrink only a little, and unpacking them would delay each start.
    /// </summary>
    private static bool IsStoredUncompressed(string path) =>
        Path.GetExtension(path) is AssetBundle.Extension or ".png" or ".jpg" or "" or ".wav" or ".ttc" or ".otf";
}
