namespace Engine;

/// <summary>
/// Something drawn with flat pieces that are laid out anew for each camera and frame: particles, trails, sprites, lightning.
/// The window collects the quads of all of them, the farthest renderer first, and draws them after everything solid.
/// </summary>
public abstract class QuadRenderer : Renderer
{
    /// <summary>Adds its quads as <paramref name="camera"/> sees them. They share the renderer's material and are not lit.</summary>
    public abstract void AddQuads(Camera camera, QuadList quads);
}
