using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds out what a view shows of the scene, and sorts it into batches and shadows.</summary>
internal sealed class Collector(View view, Batches batches, ShadowStrokes strokes)
{
    /// <summary>Parts of a figure that cover less than this are left out; nobody would see them.</summary>
    private const float SmallestPart = 1.6f;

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
            if ((view.LayerMask & (1 << renderers[i].Owner.Layer)) == 0)
                continue;
            if (renderers[i] is ModelRenderer model)
                Add(model);
            else if (renderers[i] is MeshRenderer { Mesh: not null } single)
                Add(single, single.Mesh);
        }
    }

    private static float Largest(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));

    private void Add(MeshRenderer renderer, Mesh mesh)
    {
        var size = Largest(renderer.Owner.Scale);
        if (!Sees(renderer.Owner, mesh, size))
            return;
        var look = SurfaceLook.Of(renderer.SharedMaterial);
        Add(batches.For(Surface.Of(renderer.SharedMaterial, look, renderer.CastsShadow)), mesh, renderer.Owner, look, size);
    }

    private void Add(ModelRenderer renderer)
    {
        var at = renderer.Owner.Position;
        var size = Largest(renderer.Owner.Scale);
        if (!view.Sees(at, renderer.Radius * size + ShadowMargin))
            return;
        renderer.SeenInFrame = Time.Frames;
        var look = SurfaceLook.Of(renderer.SharedMaterial);
        var group = batches.For(Surface.Of(renderer.SharedMaterial, look, renderer.CastsShadow && renderer.Radius > GroundCover));
        var pixelsPerUnit = view.PixelsOf(size, at);
        for (var i = 0; i < renderer.Parts.Count; i++)
        {
            var (node, mesh) = renderer.Parts[i];
            var radius = mesh.Bounds.Radius;
            if (node.ActiveInScene && radius * pixelsPerUnit >= SmallestPart && (radius < LargePart || Sees(node, mesh, size)))
                Add(group, DetailLevels.For(mesh, pixelsPerUnit), node, look, size);
        }
    }

    private bool Sees(SceneObject node, Mesh mesh, float size) =>
        view.Sees(node.ToWorld(mesh.Bounds.Centre), mesh.Bounds.Radius * size + ShadowMargin);

    private void Add(SurfaceBatches group, Mesh mesh, SceneObject node, in SurfaceLook look, float size)
    {
        var place = node.WorldMatrix;
        var batch = group.For(mesh);
        batch.Instances.Add(new Instance(place, look));
        if (group.Surface.CastsShadow && batch.Stroke is { } stroke)
            strokes.Add(place, stroke, size);
    }
}
