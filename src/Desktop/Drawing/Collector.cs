using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds out what a view shows of the scene, and sorts it into batches and shadows.</summary>
internal sealed class Collector(View view, Batches batches, ShadowStrokes strokes)
{
    /// <summary>Parts of a figure that cover less than this are left out; nobody would see them.</summary>
    private const float SmallestPart = 1.6f;

    /// <summary>The shadow of a part smaller than this is lost in that of the body.</summary>
    private const float SmallestShadow = 4f;

    /// <summary>Parts larger than this are looked at one by one, since a view shows only some of them: the tiles of the ground.</summary>
    private const float LargePart = 6f;

    /// <summary>Grass and flowers up to this size belong to the ground: they lie in shadows and throw none.</summary>
    private const float GroundCover = 1.1f;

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
            foreach (var coat in renderer.SharedCoats)
                Add(renderer, coat, isCoat: true);
        }
    }

    private static float Largest(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));

    private void Add(Renderer renderer, Material? material, bool isCoat)
    {
        if (renderer is ModelRenderer model)
            Add(model, model.Parts, material, isCoat);
        else if (renderer is PartRenderer { Figure: { } figure } part)
            Add(figure, part.Parts, material, isCoat: true);
        else if (renderer is MeshRenderer { Mesh: { } mesh } single)
            Add(single, mesh, material, isCoat);
    }

    private void Add(MeshRenderer renderer, Mesh mesh, Material? material, bool isCoat)
    {
        var size = Largest(renderer.Owner.Scale);
        if (!Sees(renderer.Owner, mesh, size))
            return;
        var look = SurfaceLook.Of(material);
        Add(batches.For(Surface.Of(material, look, renderer.CastsShadow, isCoat)), mesh, renderer.Owner, look, size, isShadowSeen: true);
    }

    private void Add(ModelRenderer figure, IReadOnlyList<ModelPart> parts, Material? material, bool isCoat)
    {
        var at = figure.Owner.Position;
        var size = Largest(figure.Root.Scale);
        if (!view.Sees(at, figure.Radius * size + ShadowMargin))
            return;
        figure.SeenInFrame = Time.Frames;
        var look = SurfaceLook.Of(material);
        var group = batches.For(Surface.Of(material, look, figure.CastsShadow && figure.Radius > GroundCover, isCoat));
        var pixelsPerUnit = view.PixelsOf(size, at);
        for (var i = 0; i < parts.Count; i++)
        {
            var (node, mesh) = parts[i];
            var radius = mesh.Bounds.Radius;
            if (node.ActiveInScene && radius * pixelsPerUnit >= SmallestPart && (radius < LargePart || Sees(node, mesh, size)))
                Add(group, DetailLevels.For(mesh, pixelsPerUnit), node, look, size, radius * pixelsPerUnit >= SmallestShadow);
        }
    }

    private bool Sees(SceneObject node, Mesh mesh, float size) =>
        view.Sees(node.ToWorld(mesh.Bounds.Centre), mesh.Bounds.Radius * size + ShadowMargin);

    private void Add(SurfaceBatches group, Mesh mesh, SceneObject node, in SurfaceLook look, float size, bool isShadowSeen)
    {
        var place = node.WorldMatrix;
        var batch = group.For(mesh);
        batch.Instances.Add(new Instance(place, look));
        if (isShadowSeen && group.Surface.CastsShadow && batch.Stroke is { } stroke)
            strokes.Add(place, stroke, size);
    }
}
