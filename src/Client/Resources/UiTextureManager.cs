using Engine;

namespace ResManager;

/// <summary>The sprites that loaders show by the address "tex://" and a resource name. They share one texture for each.</summary>
public sealed class UiTextureManager
{
    private static readonly PerGame<UiTextureManager> Current = new(() => new UiTextureManager());

    private readonly Dictionary<string, (UiTexture Texture, Sprite Sprite)> pool = [];

    public static UiTextureManager Instance => Current.Value;

    /// <summary>The texture of a sprite, or null. Whoever shows it counts itself in <see cref="UiTexture.References"/>.</summary>
    public UiTexture? GetUiTexture(string name)
    {
        if (pool.TryGetValue(name, out var known) && known.Sprite.Exists()) // not after all resources were unloaded
            return known.Texture;
        if (ResourceLoad.LoadSpriteAtlasForUi(name) is not { } sprite)
            return null;
        var texture = new UiTexture(sprite) { OwnsTexture = false };
        pool[name] = (texture, sprite);
        return texture;
    }

    /// <summary>Lets go the sprites that no loader shows.</summary>
    public void RemoveUnusedTexture()
    {
        foreach (var (name, (texture, sprite)) in pool.Where(p => p.Value.Texture.References == 0).ToArray())
        {
            pool.Remove(name);
            texture.Dispose();
            ResourceLoad.UnloadResource(sprite);
        }
    }
}
