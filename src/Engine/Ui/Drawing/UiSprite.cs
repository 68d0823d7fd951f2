namespace Engine;

/// <summary>
/// A rectangle of a texture for the interface, with borders that keep their size when it is stretched. The views that display it count
/// their references to it.
/// </summary>
public sealed class UiSprite(Texture texture, float x, float y, float width, float height)
{
    public UiSprite(Texture texture) : this(texture, 0, 0, texture.Width, texture.Height) { }

    public UiSprite(Sprite sprite) : this(sprite.Texture, sprite.X, sprite.Y, sprite.Width, sprite.Height) { }

    public Texture Texture { get; } = texture;

    public float X { get; } = x;

    public float Y { get; } = y;

    public float Width { get; } = width;

    public float Height { get; } = height;

    /// <summary>
    /// Widths in pixels of the borders that keep their size when the image is stretched. All 0 for an image that is stretched as a whole.
    /// </summary>
    public (float Left, float Top, float Right, float Bottom) Slices { get; init; }

    /// <summary>Number of views that currently show this image, so that a cache knows when it can be freed.</summary>
    public int References { get; set; }

    /// <summary>Whether <see cref="Dispose"/> also destroys the texture. False if the texture is shared.</summary>
    public bool OwnsTexture { get; set; } = true;

    public void Dispose()
    {
        if (OwnsTexture)
            Texture.IsDestroyed = true;
    }
}
