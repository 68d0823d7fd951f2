using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Draws a coat of magic over all meshes below it, around a point that may move and grow.</summary>
public sealed class EnchantedMeshApply : Component
{
    private Renderer[] meshRenderers = [];

    public SceneObject? EnchantPoint;
    public Material? EnchantMaterial;

    protected override void OnFirstFrame()
    {
        meshRenderers = [.. Owner.GetBelow<Renderer>().Where(r => r is MeshRenderer or ModelRenderer)];
        foreach (var renderer in meshRenderers)
            if (EnchantMaterial is not null && !renderer.SharedMaterials.Contains(EnchantMaterial))
                renderer.SharedMaterials = [renderer.Material, .. renderer.SharedOverlayMaterials, EnchantMaterial];
    }

    protected override void OnFrame()
    {
        if (!EnchantPoint.Exists())
            return;
        foreach (var renderer in meshRenderers)
        {
            Feed(renderer.Material, EnchantPoint);
            foreach (var coat in renderer.OverlayMaterials)
                Feed(coat, EnchantPoint);
        }
    }

    private static void Feed(Material material, SceneObject point)
    {
        material.SetVector("_EnchantPoint", new Vector4(point.Position, 0f));
        material.SetFloat("_DistanceOffsetScale", point.LocalScale.X);
    }
}
