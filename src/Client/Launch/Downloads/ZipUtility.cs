using System.IO.Compression;
using System.Security.Cryptography;
using Engine;

namespace ResManager;

/// <summary>Unpacks archives from the update servers.</summary>
public static class ZipUtility
{
    /// <summary>Maximum size of an archive's unpacked content, in bytes. Larger archives are rejected.</summary>
    private const long MaxSize = 512 * 1024 * 1024;

    /// <summary>Returns the content of all entries, one after the other. Of a damaged archive, returns what could be read.</summary>
    public static MemoryStream ParseZipStream(byte[] zip) => Unpack(zip, MaxSize);

    /// <summary>
    /// Unpacks an archive whose content must have this SHA-256 hash. The hash is checked first, without keeping the content in memory,
    /// because an archive from an untrusted server may unpack to a thousand times its size.
    /// </summary>
    /// <exception cref="InvalidDataException">The content has another hash.</exception>
    internal static byte[] Unpack(byte[] zip, string hash)
    {
        using var sum = SHA256.Create();
        using (var reading = new CryptoStream(Stream.Null, sum, CryptoStreamMode.Write))
            CopyTo(reading, zip, MaxSize);
        if (Convert.ToHexStringLower(sum.Hash!) != hash)
            throw new InvalidDataException("The archive's content does not match its hash in the asset list.");
        return ParseZipStream(zip).ToArray();
    }

    /// <summary>
    /// Unpacks an archive and returns the content of all its entries, one after the other. Returns an empty stream if the content is larger
    /// than <paramref name="limit"/> bytes, and what could be read if the archive is damaged.
    /// </summary>
    internal static MemoryStream Unpack(byte[] zip, long limit)
    {
        var content = new MemoryStream();
        try
        {
            CopyTo(content, zip, limit);
        }
        catch (Exception exception)
        {
            Log.Error($"ParseZipStream 解压失败{exception}");
        }
        return content;
    }

    private static void CopyTo(Stream target, byte[] zip, long limit)
    {
        foreach (var entry in Open(zip, limit).Entries)
            using (var source = entry.Open())
                source.CopyTo(target);
    }

    private static ZipArchive Open(byte[] zip, long limit)
    {
        var archive = new ZipArchive(new MemoryStream(zip));
        // ZipArchive never reads more bytes of an entry than it declares.
        if (archive.Entries.Sum(entry => entry.Length) > limit)
            throw new InvalidDataException($"The archive's content is larger than {limit} bytes.");
        return archive;
    }
}
