using Engine;

namespace GameHost;

/// <summary>Stores in a template which material belongs to which part. Has no effect itself.</summary>
public sealed class Appearance : Component
{
    public string m_Path = "";
    public Renderer? nSkinnedMeshRenderer;
    public Material? nMaterial;
}
