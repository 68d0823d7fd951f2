using System.Security.Cryptography;
using System.Text;

namespace GameHost;

/// <summary>Texts, digests and times.</summary>
public static partial class Util
{
    /// <summary>What follows the last "_": "role_12_345" gives "345".</summary>
    public static string Uid(string uid) => uid[(uid.LastIndexOf('_') + 1)..];

    public static string md5(string source) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(source)));

    public static string md5file(string file)
    {
        try
        {
            using var content = File.OpenRead(file);
            return Convert.ToHexStringLower(MD5.HashData(content));
        }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"md5file() fail, error:{cause.Message}", cause);
        }
    }

    /// <summary>Milliseconds since the beginning of 1970, UTC.</summary>
    public static long GetTime() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>The time between two moments, for the player. Moves the second to the first, so that repeated calls measure laps.</summary>
    public static string DateDiff(DateTime t1, ref DateTime t2)
    {
        var between = (t1 - t2).Duration();
        t2 = t1;
        return $"{between.Days}天{between.Hours}小时{between.Minutes}分钟{between.Seconds}秒{between.Milliseconds}毫秒";
    }
}
