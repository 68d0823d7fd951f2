using Engine;

namespace GameHost;

/// <summary>A template's note of which material belongs on which part. It does nothing by itself.</summary>
public sealed class Appearance : Component
{
    public string m_Path = "";
    public Renderer? nSkinnedMeshRenderer;
    public Material? nMaterial;
}
