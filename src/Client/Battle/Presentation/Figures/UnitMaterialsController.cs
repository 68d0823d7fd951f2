using Engine;

namespace GameHost;

/// <summary>Switches a figure, or parts of it, between three sets of materials. An empty set changes nothing.</summary>
public sealed class UnitMaterialsController : Component
{
    /// <summary>Parts to change. If the template does not set them, all figures on this object and below it.</summary>
    public Renderer[]? mTargetSkinnedMeshRenderers;

    /// <summary>Materials for the player's camp, for the enemy's, and for a transformed soldier.</summary>
    public Material[] m_DefaultMaterials = [], mEnemyCampMaterials = [], mTargetMaterials = [];

    public void SetDefaultMaterials() => ApplyMaterials(m_DefaultMaterials);

    public void ChangeCampMaterials() => ApplyMaterials(mEnemyCampMaterials);

    public void ChangeTargetMaterials() => ApplyMaterials(mTargetMaterials);

    private void ApplyMaterials(Material[] set)
    {
        if (set.Length == 0)
            return;
        foreach (var renderer in mTargetSkinnedMeshRenderers ??= [.. Owner.GetInSubtree<ModelRenderer>()])
            renderer.SharedMaterials = set;
    }
}
