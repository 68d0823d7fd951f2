/*
 * Keeps an OpenGL texture in step with a game texture by comparing version numbers. The
 * constructor uploads the pixels and fixes wrapping and filtering; after that, reading Id uploads
 * them again if the source's version has moved on. Both paths end by building mipmaps, which only
 * repeating textures get.
 */
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>A texture in the graphics card's memory, updated whenever the game's texture changes.</summary>
internal sealed unsafe class GpuTexture : IDisposable
{
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    private readonly Texture source;
    private readonly bool isRepeating;
    private readonly uint id;
    private int version;

    private GpuTexture(Texture source, bool repeats)
    {
        this.source = source;
        this.isRepeating = repeats;
        version = source.Version;
        fixed (byte* pixels = source.Pixels)
            id = Rlgl.LoadTexture(pixels, source.Width, source.Height, Format, 1);
        var wrap = repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        var near = source.IsSmooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST;
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, near);
        // A filter that reads mipmaps needs a texture that has them, so only repeating ones use
        // it. These are smoothed when shrunk even if the source is not smooth.
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, repeats ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : near);
        GenerateMipmaps();
    }

    /// <summary>
    /// Read this for each draw instead of storing it, since changed pixels reach the card only
    /// through this getter.
    /// </summary>
    public uint Id
    {
        get
        {
            if (version != source.Version)
                Update();
            return id;
        }
    }

    /// <summary>Uploads a texture for surfaces in the scene: it repeats, and has mipmaps.</summary>
    public static GpuTexture ForScene(Texture source) => new(source, repeats: true);

    public static GpuTexture ForInterface(Texture source) => new(source, repeats: false);

    public void Dispose() => Rlgl.UnloadTexture(id);

    private void Update()
    {
        version = source.Version;
        // Overwrites the existing texture, so its id and filters stay valid. The source must still
        // have the size it was created with.
        fixed (byte* pixels = source.Pixels)
            Rlgl.UpdateTexture(id, 0, 0, source.Width, source.Height, Format, pixels);
        GenerateMipmaps();
    }

    private void GenerateMipmaps()
    {
        int levels;
        // The smaller levels derive from the full image, so they are rebuilt after each upload.
        if (isRepeating)
            Rlgl.GenTextureMipmaps(id, source.Width, source.Height, Format, &levels);
    }
}
