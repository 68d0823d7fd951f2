using Engine;

namespace GameHost;

/// <summary>Images from files, shared by loaders that show the same image at the same time.</summary>
internal static class UiImageFileCache
{
    private static readonly PerGame<Dictionary<string, UiSprite>> CachedSprites = new(() => []);

    /// <summary>Returns the image of a file. Calls <paramref name="read"/> only if no loader shows that image already.</summary>
    public static UiSprite? Get(string path, Func<string, Texture?> read)
    {
        if (CachedSprites.Value.TryGetValue(path, out var known))
            return known;
        return read(path) is { } texture ? CachedSprites.Value[path] = new UiSprite(texture) : null;
    }

    /// <summary>Frees an image that no loader shows any more.</summary>
    public static void Release(UiSprite image)
    {
        foreach (var (path, shown) in CachedSprites.Value)
            if (shown == image)
                CachedSprites.Value.Remove(path);
        image.Dispose();
    }

    /// <summary>
    /// Reads an image file and decodes it; null if the file is missing or not a valid image.
    /// The bytes of the file come from the given function.
    /// </summary>
    public static Texture? Read(string path, Func<string, byte[]?> read)
    {
        try
        {
            return read(path) is { } file ? ImageCodec.Decode(file) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Failure($"Reading the image \"{path}\"", exception);
            return null;
        }
    }
}
