namespace Engine;

/// <summary>
/// A part of a texture that the interface shows, with the borders that keep their size when it is stretched. Loaders count how
/// many of them show it.
/// </summary>
public sealed class UiTexture(Texture texture, float x, float y, float width, float height)
{
    public UiTexture(Texture texture) : this(texture, 0, 0, texture.Width, texture.Height) { }

    public UiTexture(Sprite sprite) : this(sprite.Texture, sprite.X, sprite.Y, sprite.Width, sprite.Height) { }

    public Texture Texture { get; } = texture;

    public float X { get; } = x;

    public float Y { get; } = y;

    public float Width { get; } = width;

    public float Height { get; } = height;

    /// <summary>Left, top, right and bottom border, in pixels.</summary>
    public (float Left, float Top, float Right, float Bottom) Slices { get; init; }

    /// <summary>How many loaders show it.</summary>
    public int References { get; set; }

    /// <summary>The texture goes with it; off when the texture belongs to somebody else.</summary>
    public bool OwnsTexture { get; set; } = true;

    public void Dispose()
    {
        if (OwnsTexture)
            Texture.IsDestroyed = true;
    }
}
