using System.IO.Compression;
using System.Security.Cryptography;
using Engine;

namespace ResManager;

/// <summary>Unpacks the archives that the update servers send.</summary>
public static class ZipUtility
{
    /// <summary>The most that the entries of one archive may hold together.</summary>
    private const long MaxSize = 512 * 1024 * 1024;

    /// <summary>The content of all entries, one after the other; of a damaged archive what could be read.</summary>
    public static MemoryStream ParseZipStream(byte[] zip) => Unpack(zip, MaxSize);

    /// <summary>
    /// The content of an archive that was made with this hash. One with any other is only read through: it may unpack to a thousand times
    /// its size, and somebody else may have sent it.
    /// </summary>
    /// <exception cref="InvalidDataException">It is another.</exception>
    internal static byte[] Unpack(byte[] zip, string hash)
    {
        using var sum = SHA256.Create();
        using (var reading = new CryptoStream(Stream.Null, sum, CryptoStreamMode.Write))
            CopyTo(reading, zip, MaxSize);
        if (Convert.ToHexStringLower(sum.Hash!) != hash)
            throw new InvalidDataException("The archive holds another file than the one that was listed.");
        return ParseZipStream(zip).ToArray();
    }

    /// <summary>As <see cref="ParseZipStream"/>; nothing of an archive that holds more than <paramref name="limit"/> bytes.</summary>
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
        // An entry never gives more bytes than it declares.
        if (archive.Entries.Sum(entry => entry.Length) > limit)
            throw new InvalidDataException($"The archive holds more than {limit} bytes.");
        return archive;
    }
}
