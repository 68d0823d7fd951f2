using Engine;

namespace GameHost;

/// <summary>Pictures from files, shared by the loaders that show the same one at the same time.</summary>
internal static class ImageCache
{
    private static readonly PerGame<Dictionary<string, UiTexture>> CachedTextures = new(() => []);

    /// <summary>The picture of a file, read by <paramref name="read"/> unless a loader still shows it.</summary>
    public static UiTexture? Get(string path, Func<string, Texture?> read)
    {
        if (CachedTextures.Value.TryGetValue(path, out var known))
            return known;
        return read(path) is { } texture ? CachedTextures.Value[path] = new UiTexture(texture) : null;
    }

    /// <summary>No loader shows the picture any more: its memory is free again.</summary>
    public static void Release(UiTexture image)
    {
        foreach (var (path, shown) in CachedTextures.Value)
            if (shown == image)
                CachedTextures.Value.Remove(path);
        image.Dispose();
    }

    /// <summary>Null for a missing file and for one that is no picture.</summary>
    public static Texture? Read(string path, Func<string, byte[]?> read)
    {
        try
        {
            return read(path) is { } file ? ImageFile.Decode(file) : null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Failure($"picture \"{path}\"", exception);
            return null;
        }
    }
}
