namespace Engine;

/// <summary>
/// A rectangle of a texture for the interface, with borders that keep their size when it is stretched. Loaders count their references to
/// it.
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

    /// <summary>Widths of the left, top, right and bottom borders, in pixels.</summary>
    public (float Left, float Top, float Right, float Bottom) Slices { get; init; }

    /// <summary>Number of loaders that show this texture.</summary>
    public int References { get; set; }

    /// <summary>Whether <see cref="Dispose"/> also destroys the texture. False if the texture is shared.</summary>
    public bool OwnsTexture { get; set; } = true;

    public void Dispose()
    {
        if (OwnsTexture)
            Texture.IsDestroyed = true;
    }
}
