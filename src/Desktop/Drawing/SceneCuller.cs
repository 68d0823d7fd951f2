using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Collects the visible renderers of a view into batches, and their shadows.</summary>
internal sealed class SceneCuller(View view, RenderBatches batches, SmallPartShadowDrawer drawer)
{
    /// <summary>Minimum radius on the screen, in pixels, of a figure's parts. Smaller parts are skipped as invisible.</summary>
    private const float MinPartPixels = 1.6f;

    /// <summary>
    /// Minimum radius on the screen, in pixels, at which a part of a figure casts a shadow.
    /// A smaller shadow would disappear in that of the body.
    /// </summary>
    private const float MinShadowPixels = 4f;

    /// <summary>
    /// Minimum radius at which the parts of a model, such as tiles of the ground,
    /// are culled one by one, since a view shows only some of them.
    /// </summary>
    private const float LargePartSize = 6f;

    /// <summary>Maximum radius of grass and flowers. Models up to this size receive shadows but cast none.</summary>
    private const float MaxGroundCoverSize = 1.1f;

    /// <summary>Maximum distance from the view at which objects outside it are kept, because they can cast shadows into it.</summary>
    private const float ShadowMargin = 4f;

    public void Collect(IReadOnlyList<Renderer> renderers)
    {
        batches.Clear();
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (renderer is EffectQuadRendererBase || (view.LayerMask & (1 << renderer.Owner.Layer)) == 0)
                continue;
            Add(renderer, renderer.SharedMaterial, isOverlay: false);
            foreach (var overlay in renderer.SharedOverlayMaterials)
                Add(renderer, overlay, isOverlay: true);
        }
    }

    private static float MaxComponent(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));

    private void Add(Renderer renderer, Material? material, bool isOverlay)
    {
        if (renderer is ModelRenderer model)
            Add(model, model.Meshes, material, isOverlay);
        else if (renderer is MaterialOverlayRenderer { Figure: { } figure } overlay)
            Add(figure, overlay.Meshes, material, isOverlay: true);
        else if (renderer is MeshRenderer { Mesh: { } mesh } single)
            Add(single, mesh, material, isOverlay);
    }

    private void Add(MeshRenderer renderer, Mesh mesh, Material? material, bool isOverlay)
    {
        var size = MaxComponent(renderer.Owner.Scale);
        if (!IsVisible(renderer.Owner, mesh, size))
            return;
        var colors = MaterialColors.FromMaterial(material);
        var group = batches.For(SurfaceBatchKey.FromMaterial(material, colors, renderer.CastsShadow, isOverlay));
        Add(group, mesh, renderer.Owner, colors, size, isShadowSeen: true, IsOnScreen(renderer.Owner, mesh));
    }

    private void Add(ModelRenderer figure, IReadOnlyList<ModelNodeMesh> meshes, Material? material, bool isOverlay)
    {
        var at = figure.Owner.Position;
        var size = MaxComponent(figure.Root.Scale);
        if (!view.IsVisible(at, figure.Radius * size + ShadowMargin))
            return;
        figure.LastVisibleFrame = Time.Frames;
        var colors = MaterialColors.FromMaterial(material);
        var castsShadow = figure.CastsShadow && figure.Radius > MaxGroundCoverSize;
        var group = batches.For(SurfaceBatchKey.FromMaterial(material, colors, castsShadow, isOverlay));
        var pixelsPerUnit = view.ScreenSizeOf(size, at);
        // With a negative radius: whether the whole sphere is inside the view. Its parts then need no test of their own.
        var isFullyOnScreen = view.IsVisible(at, -figure.Radius * size);
        for (var i = 0; i < meshes.Count; i++)
        {
            var (node, mesh) = meshes[i];
            var radius = mesh.Bounds.Radius;
            if (node.ActiveInScene && radius * pixelsPerUnit >= MinPartPixels && (radius < LargePartSize || IsVisible(node, mesh, size)))
                Add(
                    group, LodCache.Select(mesh, pixelsPerUnit), node, colors, size, radius * pixelsPerUnit >= MinShadowPixels,
                    isFullyOnScreen || IsOnScreen(node, mesh));
        }
    }

    private bool IsVisible(SceneObject node, Mesh mesh, float size) =>
        view.IsVisible(node.ToWorld(mesh.Bounds.Centre), mesh.Bounds.Radius * size + ShadowMargin);

    /// <summary>Returns whether the mesh itself can be visible, and not only its shadow.</summary>
    private bool IsOnScreen(SceneObject node, Mesh mesh) =>
        view.IsVisible(node.ToWorld(mesh.Bounds.Centre), mesh.Bounds.Radius * MaxComponent(node.Scale));

    private void Add(
        SurfaceBatch group, Mesh mesh, SceneObject node, in MaterialColors colors, float size, bool isShadowSeen, bool isOnScreen)
    {
        var castsShadow = group.Surface.CastsShadow;
        if (!isOnScreen && !castsShadow)
            return;
        var worldMatrix = node.WorldMatrix;
        var batch = group.For(mesh);
        // Without an approximated shadow, the exact one is drawn from the mesh.
        if (isOnScreen || batch.PartShadow is null)
            batch.Instances.Add(new Instance(worldMatrix, colors));
        if (isShadowSeen && castsShadow && batch.PartShadow is { } shadow)
            drawer.Add(worldMatrix, shadow, size, colors.Tint.W);
    }
}
