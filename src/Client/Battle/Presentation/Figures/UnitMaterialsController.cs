using Engine;

namespace GameHost;

/// <summary>Dresses a figure, or parts of it, in one of three sets of materials. A set that is empty changes nothing.</summary>
public sealed class UnitMaterialsController : Component
{
    /// <summary>Where the template names none, the figures on its object and below.</summary>
    public Renderer[]? mTargetSkinnedMeshRenderers;

    /// <summary>Of the player's camp, of the enemy's, and of a soldier who has changed his shape.</summary>
    public Material[] m_DefaultMaterials = [], mEnemyCampMaterials = [], mTargetMaterials = [];

    public void SetDefaultMaterials() => ApplyMaterials(m_DefaultMaterials);

    public void ChangeCampMaterials() => ApplyMaterials(mEnemyCampMaterials);

    public void ChangeTargetMaterials() => ApplyMaterials(mTargetMaterials);

    private void ApplyMaterials(Material[] set)
    {
        if (set.Length == 0)
            return;
        foreach (var renderer in mTargetSkinnedMeshRenderers ??= [.. Owner.GetBelow<ModelRenderer>()])
            renderer.SharedMaterials = set;
    }
}
