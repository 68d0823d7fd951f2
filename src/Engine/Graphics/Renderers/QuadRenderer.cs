namespace Engine;

/// <summary>
/// Base of renderers that create their quads for each camera and frame: particles, trails, sprites, lightning. The window collects the
/// quads of all of them, the farthest renderer first, and draws them after all opaque objects.
/// </summary>
public abstract class QuadRenderer : Renderer
{
    /// <summary>Texture of the quads: that of the material, unless the renderer has its own.</summary>
    public virtual Texture? Texture => SharedMaterial?.MainTexture;

    /// <summary>
    /// How much closer to the camera an object must be to hide the quads. A flame on a soldier then does not vanish inside the body, nor a
    /// mark on the ground under a crowd. Size and position on the screen do not change.
    /// </summary>
    public float DepthBias { get; set; }

    /// <summary>Whether there is nothing to draw now. A battle keeps thousands of idle effects, which need not be sorted.</summary>
    public virtual bool IsEmpty => false;

    /// <summary>Adds the quads for a viewpoint. They share the renderer's material and are unlit.</summary>
    public abstract void AddQuads(BillboardViewpoint viewpoint, QuadList quads);
}
