namespace Engine;

/// <summary>Something loaded or made once and shared by whoever uses it: a texture, a mesh, a sound, a template.</summary>
public abstract class Asset : EngineObject
{
    public string Name { get; set; } = "";

    /// <summary>Everything that was read from the same file; it stays in memory as long as one of it is in use.</summary>
    internal Asset[]? AssetsOfFile { get; set; }
}
