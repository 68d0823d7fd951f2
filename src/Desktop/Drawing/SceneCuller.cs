using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds out what a view shows of the scene, and sorts it into batches and shadows.</summary>
internal sealed class SceneCuller(View view, RenderBatches batches, ShadowStrokes strokes)
{
    /// <summary>Parts of a figure that cover less than this are left out; nobody would see them.</summary>
    private const float MinPartPixels = 1.6f;

    /// <summary>The shadow of a part smaller than this is lost in that of the body.</summary>
    private const float MinShadowPixels = 4f;

    /// <summary>Parts larger than this are looked at one by one, since a view shows only some of them: the tiles of the ground.</summary>
    private const float LargePartSize = 6f;

    /// <summary>Grass and flowers up to this size belong to the ground: they lie in shadows and throw none.</summary>
    private const float MaxGroundCoverSize = 1.1f;

    /// <summary>Shadows fall into the picture from outside of it.</summary>
    private const float ShadowMargin = 4f;

    public void Collect(IReadOnlyList<Renderer> renderers)
    {
        batches.Clear();
        for (var i = 0; i < renderers.Count; i++)
        {
            var renderer = renderers[i];
            if (renderer is QuadRenderer || (view.LayerMask & (1 << renderer.Owner.Layer)) == 0)
                continue;
            Add(renderer, renderer.SharedMaterial, isCoat: false);
            foreach (var coat in renderer.SharedOverlayMaterials)
                Add(renderer, coat, isCoat: true);
        }
    }

    private static float MaxComponent(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));

    private void Add(Renderer renderer, Material? material, bool isCoat)
    {
        if (renderer is ModelRenderer model)
            Add(model, model.Parts, material, isCoat);
        else if (renderer is OverlayRenderer { Figure: { } figure } part)
            Add(figure, part.Parts, material, isCoat: true);
        else if (renderer is MeshRenderer { Mesh: { } mesh } single)
            Add(single, mesh, material, isCoat);
    }

    private void Add(MeshRenderer renderer, Mesh mesh, Material? material, bool isCoat)
    {
        var size = MaxComponent(renderer.Owner.Scale);
        if (!IsVisible(renderer.Owner, mesh, size))
            return;
        var colors = SurfaceColors.FromMaterial(material);
        Add(batches.For(SurfaceState.FromMaterial(material, colors, renderer.CastsShadow, isCoat)), mesh, renderer.Owner, colors, size,
            isShadowSeen: true);
    }

    private void Add(ModelRenderer figure, IReadOnlyList<ModelPart> parts, Material? material, bool isCoat)
    {
        var at = figure.Owner.Position;
        var size = MaxComponent(figure.Root.Scale);
        if (!view.IsVisible(at, figure.Radius * size + ShadowMargin))
            return;
        figure.LastVisibleFrame = Time.Frames;
        var colors = SurfaceColors.FromMaterial(material);
        var group = batches.For(SurfaceState.FromMaterial(material, colors, figure.CastsShadow
            && figure.Radius > MaxGroundCoverSize, isCoat));
        var pixelsPerUnit = view.ScreenSizeOf(size, at);
        for (var i = 0; i < parts.Count; i++)
        {
            var (node, mesh) = parts[i];
            var radius = mesh.Bounds.Radius;
            if (node.ActiveInScene && radius * pixelsPerUnit >= MinPartPixels && (radius < LargePartSize || IsVisible(node, mesh, size)))
                Add(group, LodCache.Select(mesh, pixelsPerUnit), node, colors, size, radius * pixelsPerUnit >= MinShadowPixels);
        }
    }

    private bool IsVisible(SceneObject node, Mesh mesh, float size) =>
        view.IsVisible(node.ToWorld(mesh.Bounds.Centre), mesh.Bounds.Radius * size + ShadowMargin);

    private void Add(SurfaceMeshBatches group, Mesh mesh, SceneObject node, in SurfaceColors colors, float size, bool isShadowSeen)
    {
        var place = node.WorldMatrix;
        var batch = group.For(mesh);
        batch.Instances.Add(new Instance(place, colors));
        if (isShadowSeen && group.Surface.CastsShadow && batch.ShadowStroke is { } stroke)
            strokes.Add(place, stroke, size);
    }
}
