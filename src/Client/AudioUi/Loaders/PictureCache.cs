using Engine;

namespace GameHost;

/// <summary>Pictures from files, shared by the loaders that show the same one at the same time.</summary>
internal static class PictureCache
{
    private static readonly PerGame<Dictionary<string, UiTexture>> Shown = new(() => []);

    /// <summary>The picture of a file, decoded by <paramref name="read"/> unless a loader still shows it.</summary>
    public static UiTexture? Get(string path, Func<string, Texture?> read)
    {
        if (Shown.Value.TryGetValue(path, out var known) && known.Texture.Exists())
            return known;
        return read(path) is { } picture ? Shown.Value[path] = new UiTexture(picture) : null;
    }

    /// <summary>Null for a missing file and for one that is no picture.</summary>
    public static Texture? Decode(string path, byte[]? file)
    {
        if (file is null)
            return null;
        try
        {
            return PictureFile.Decode(file);
        }
        catch (InvalidDataException failure)
        {
            Log.Failure($"picture \"{path}\"", failure);
            return null;
        }
    }
}
