using System.Text;
using System.Text.Encodings.Web;

namespace GameHost;

/// <summary>Escapes only the characters that JSON requires. The encoders of .NET also escape others, such as emoji.</summary>
internal sealed class MinimalJsonStringEscaper : JavaScriptEncoder
{
    public static readonly MinimalJsonStringEscaper Instance = new();

    public override int MaxOutputCharactersPerInputCharacter => 6;

    public override bool WillEncode(int unicodeScalar) => unicodeScalar is < ' ' or '"' or '\\';

    public override unsafe int FindFirstCharacterToEncode(char* text, int textLength)
    {
        for (var rest = new ReadOnlySpan<char>(text, textLength); !rest.IsEmpty;)
        {
            // An unpaired surrogate is not a valid character; the base class replaces it.
            if (Rune.DecodeFromUtf16(rest, out var rune, out var used) != System.Buffers.OperationStatus.Done || WillEncode(rune.Value))
                return textLength - rest.Length;
            rest = rest[used..];
        }
        return -1;
    }

    public override unsafe bool TryEncodeUnicodeScalar(int unicodeScalar, char* buffer, int bufferLength, out int numberOfCharactersWritten)
    {
        var target = new Span<char>(buffer, bufferLength);
        if (WillEncode(unicodeScalar))
            return target.TryWrite($"\\u{unicodeScalar:X4}", out numberOfCharactersWritten);
        return new Rune(unicodeScalar).TryEncodeToUtf16(target, out numberOfCharactersWritten);
    }
}
