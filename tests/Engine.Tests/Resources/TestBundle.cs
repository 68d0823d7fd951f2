/*
 * Packs named files into a zip held in memory; content is either bytes, stored as they are, or a
 * string, stored as UTF-8, and another type fails the cast.
 */
using System.IO.Compression;
using System.Text;

/// <summary>Makes zip files in memory for tests.</summary>
internal static class TestBundle
{
    public static byte[] Zip(params (string Path, object Content)[] files)
    {
        var memory = new MemoryStream();
        using (var zip = new ZipArchive(memory, ZipArchiveMode.Create))
            foreach (var (path, content) in files)
                using (var entry = zip.CreateEntry(path).Open())
                    entry.Write(content as byte[] ?? Encoding.UTF8.GetBytes((string)content));
        // The archive must be disposed by now, since that writes its directory.
        return memory.ToArray();
    }
}
