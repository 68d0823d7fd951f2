namespace Engine;

/// <summary>
/// A picture in memory, four bytes per pixel, red first, top row first. The window keeps its own copy and takes a
/// new one when <see cref="Version"/> has changed.
/// </summary>
public sealed class Texture(int width, int height, byte[] pixels) : Asset
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; private set; } = pixels;

    public int Version { get; private set; }

    /// <summary>Smoothed when enlarged; off for pictures with hard pixels.</summary>
    public bool IsSmooth { get; set; } = true;

    /// <summary>Says that <see cref="Pixels"/> were written to.</summary>
    public void MarkChanged() => Version++;
}
