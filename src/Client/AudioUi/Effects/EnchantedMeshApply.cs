/*
 * Appends the overlay material to the renderers once, in the first frame, then copies the point's
 * position and x scale into their materials in each frame in which the point exists.
 */
using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Adds a magic overlay to all meshes on and below the object, centred on a point that may move and grow.</summary>
public sealed class EnchantedMeshApply : Component
{
    /// <summary>
    /// Collected once, so renderers that are added below the object later get neither the overlay
    /// nor the point.
    /// </summary>
    private Renderer[] meshRenderers = [];

    public SceneObject? EnchantPoint;
    public Material? EnchantMaterial;

    protected override void OnFirstFrame()
    {
        meshRenderers = [.. Owner.GetInSubtree<Renderer>().Where(r => r is MeshRenderer or ModelRenderer)];
        // A renderer that already lists the overlay is skipped, so it is not stacked twice.
        // Without an overlay material, OnFrame still sets the point on the existing materials.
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
            SetPoint(renderer.Material, EnchantPoint);
            foreach (var overlay in renderer.OverlayMaterials)
                SetPoint(overlay, EnchantPoint);
        }
    }

    private static void SetPoint(Material material, SceneObject point)
    {
        material.SetVector("_EnchantPoint", new Vector4(point.Position, 0f));
        material.SetFloat("_DistanceOffsetScale", point.LocalScale.X);
    }
}
