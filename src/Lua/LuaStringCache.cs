/*
 * Keeps the last string decoded into each hash slot, so that repeated short ASCII text allocates
 * nothing.
 */
using System.Text;

namespace Lua;

/// <summary>Caches short decoded strings: scripts pass the same few names every frame.</summary>
internal sealed class LuaStringCache
{
    private const int MaxLength = 48;

    private readonly string?[] entries = new string?[1024];

    public string Decode(ReadOnlySpan<byte> utf8)
    {
        if (utf8.Length > MaxLength)
            return Encoding.UTF8.GetString(utf8);
        var hash = new HashCode();
        hash.AddBytes(utf8);
        // The cast prevents a negative index.
        ref var known = ref entries[(uint)hash.ToHashCode() % entries.Length];
        // Ascii.Equals is false for non-ASCII bytes, so such text is decoded anew and replaces the
        // entry.
        return known is not null && Ascii.Equals(utf8, known) ? known : known = Encoding.UTF8.GetString(utf8);
    }
}
