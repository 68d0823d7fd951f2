using System.Text;

namespace Engine;

/// <summary>Reads files that are written by hand.</summary>
public static class Utf8FileReader
{
    /// <summary>Returns the file's content, without the byte order mark with which some editors begin UTF-8 text.</summary>
    public static byte[] Read(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes[Encoding.UTF8.Preamble.Length..] : bytes;
    }
}
