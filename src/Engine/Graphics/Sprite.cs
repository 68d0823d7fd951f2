namespace Engine;

/// <summary>A rectangle of a texture, in pixels from its upper left corner.</summary>
public sealed class Sprite(Texture texture, int x, int y, int width, int height) : Asset
{
    public Texture Texture { get; } = texture;

    public int X { get; } = x;

    public int Y { get; } = y;

    public int Width { get; } = width;

    public int Height { get; } = height;
}
