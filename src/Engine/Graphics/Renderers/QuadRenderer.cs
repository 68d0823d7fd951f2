namespace Engine;

/// <summary>
/// Something drawn with flat pieces that are laid out anew for each camera and frame: particles, trails, sprites, lightning.
/// The window collects the quads of all of them, the farthest renderer first, and draws them after everything solid.
/// </summary>
public abstract class QuadRenderer : Renderer
{
    /// <summary>The picture on the quads, which the material gives unless the renderer has its own.</summary>
    public virtual Texture? Texture => SharedMaterial?.MainTexture;

    /// <summary>
    /// It hides only behind what is this much nearer to the camera, and looks the same otherwise: a flame on a soldier is not lost
    /// in his body, nor a mark on the ground under a crowd.
    /// </summary>
    public float DepthBias { get; set; }

    /// <summary>It has nothing to draw just now. A battle keeps thousands that wait, which need not be sorted.</summary>
    public virtual bool IsEmpty => false;

    /// <summary>Adds its quads as <paramref name="viewer"/> sees them. They share the renderer's material and are not lit.</summary>
    public abstract void AddQuads(BillboardViewer viewer, QuadList quads);
}
