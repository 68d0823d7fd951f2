using Engine;

namespace GameHost;

/// <summary>Pictures from files, shared by the loaders that show the same one at the same time.</summary>
internal static class PictureCache
{
    private static readonly PerGame<Dictionary<string, UiTexture>> Shown = new(() => []);

    /// <summary>The picture of a file, read by <paramref name="read"/> unless a loader still shows it.</summary>
    public static UiTexture? Get(string path, Func<string, Texture?> read)
    {
        if (Shown.Value.TryGetValue(path, out var known))
            return known;
        return read(path) is { } picture ? Shown.Value[path] = new UiTexture(picture) : null;
    }

    /// <summary>No loader shows the picture any more: its memory is free again.</summary>
    public static void Drop(UiTexture picture)
    {
        foreach (var (path, shown) in Shown.Value)
            if (shown == picture)
                Shown.Value.Remove(path);
        picture.Dispose();
    }

    /// <summary>Null for a missing file and for one that is no picture.</summary>
    public static Texture? Read(string path, Func<string, byte[]?> read)
    {
        try
        {
            return read(path) is { } file ? PictureFile.Decode(file) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Failure($"picture \"{path}\"", failure);
            return null;
        }
    }
}
