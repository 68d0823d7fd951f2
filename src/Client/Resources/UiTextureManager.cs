using Engine;

namespace ResManager;

/// <summary>
/// Sprites for image loaders whose address is "tex://" and a resource name. Loaders with the same address share a sprite.
/// </summary>
public sealed class UiTextureManager
{
    private static readonly PerGame<UiTextureManager> Current = new(() => new UiTextureManager());

    private readonly Dictionary<string, (UiSprite UiSprite, Sprite Source)> pool = [];

    public static UiTextureManager Instance => Current.Value;

    /// <summary>
    /// The interface sprite for a resource name, or null. Each user must count itself in <see cref="UiSprite.References"/>.
    /// </summary>
    public UiSprite? GetUiTexture(string name)
    {
        if (pool.TryGetValue(name, out var known) && known.Source.Exists()) // false after all resources were unloaded
            return known.UiSprite;
        if (ResourceLoad.LoadSpriteAtlasForUi(name) is not { } sprite)
            return null;
        var uiSprite = new UiSprite(sprite) { OwnsTexture = false };
        pool[name] = (uiSprite, sprite);
        return uiSprite;
    }

    /// <summary>Releases the sprites that no loader shows.</summary>
    public void RemoveUnusedTexture()
    {
        foreach (var (name, (uiSprite, sprite)) in pool.Where(p => p.Value.UiSprite.References == 0).ToArray())
        {
            pool.Remove(name);
            uiSprite.Dispose();
            ResourceLoad.UnloadResource(sprite);
        }
    }
}
