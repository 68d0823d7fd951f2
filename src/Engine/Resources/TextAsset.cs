using System.Text;

namespace Engine;

/// <summary>A text, or binary data that the engine does not interpret.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    public byte[] Bytes { get; } = bytes;

    public string Text => field ??= Encoding.UTF8.GetString(Bytes);
}
