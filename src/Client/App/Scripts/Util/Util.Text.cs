/*
 * Cuts an identifier after its last underscore and gives MD5 hashes as lowercase hex, either of a
 * text's UTF-8 bytes or of a file read as a stream.
 */
using System.Security.Cryptography;
using System.Text;

namespace GameHost;

/// <summary>Functions for texts and hashes.</summary>
public static partial class Util
{
    /// <summary>The text after the last "_": "role_12_345" gives "345".</summary>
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
            // Callers need to catch only IOException for access failures; the cause stays attached
            // as the inner exception.
            throw new IOException($"md5file() fail, error:{cause.Message}", cause);
        }
    }
}
