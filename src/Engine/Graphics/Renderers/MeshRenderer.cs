namespace Engine;

/// <summary>Draws a mesh with the transform of its object.</summary>
public class MeshRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    public bool CastsShadow { get; set; } = true;
}
