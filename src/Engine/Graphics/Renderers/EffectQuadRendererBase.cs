namespace Engine;

/// <summary>
/// Base of renderers that create their quads for each camera and frame: particles, trails, sprites, lightning. The window collects the
/// quads of all of them, the farthest renderer first, and draws them after all opaque objects.
/// </summary>
public abstract class EffectQuadRendererBase : Renderer
{
    /// <summary>Texture that is drawn on the quads: the material's main texture, unless the derived class has one of its own.</summary>
    public virtual Texture? Texture => SharedMaterial?.MainTexture;

    /// <summary>
    /// Distance in world units by which the quads are moved towards the camera, without changing their size or position on the screen. A
    /// flame on a soldier then does not vanish inside the body, nor a marker on the ground under a crowd.
    /// </summary>
    public float DepthBias { get; set; }

    /// <summary>
    /// Whether the renderer currently has nothing to draw. The window then skips it: a battle keeps thousands of idle effects, which need
    /// not be sorted.
    /// </summary>
    public virtual bool IsEmpty => false;

    /// <summary>
    /// Adds the quads to draw to a list, turned to the given viewpoint if they face the camera.
    /// They are drawn unlit, with the renderer's material.
    /// </summary>
    public abstract void AddQuads(BillboardViewpoint viewpoint, QuadList quads);
}
