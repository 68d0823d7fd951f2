namespace Engine;

/// <summary>Base of resources that are loaded or created once and then shared: textures, meshes, sounds, templates.</summary>
public abstract class Asset : EngineObject
{
    public string Name { get; set; } = "";

    /// <summary>
    /// All assets that were read from the same file as this one. They keep each other in memory, and are released together when none of
    /// them is in use.
    /// </summary>
    internal Asset[]? AssetsOfFile { get; set; }
}
