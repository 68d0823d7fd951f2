namespace Engine;

/// <summary>
/// An image in memory, four bytes per pixel with red first, top row first. The window keeps a copy and updates it when
/// <see cref="Version"/> changes.
/// </summary>
public sealed class Texture(int width, int height, byte[] pixels) : Asset
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; private set; } = pixels;

    public int Version { get; private set; }

    /// <summary>Whether the texture is filtered when enlarged; false keeps hard pixel edges.</summary>
    public bool IsSmooth { get; set; } = true;

    /// <summary>Makes the window upload the texture again. Must be called after writing to <see cref="Pixels"/>.</summary>
    public void MarkChanged() => Version++;
}
