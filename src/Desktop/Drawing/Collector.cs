using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds out what a view shows of the scene, and sorts it into batches.</summary>
internal static class Collector
{
    /// <summary>Parts of a figure that cover less than this are left out; nobody would see them.</summary>
    private const float SmallestPart = 1.6f;

    /// <summary>Grass and flowers up to this size belong to the ground: they lie in shadows and throw none.</summary>
    private const float GroundCover = 1.1f;

    /// <summary>Shadows fall into the picture from outside of it.</summary>
    private const float ShadowMargin = 4f;

    public static void Collect(IReadOnlyList<Renderer> renderers, View view, Batches batches)
    {
        batches.Clear();
        for (var i = 0; i < renderers.Count; i++)
        {
            if ((view.LayerMask & (1 << renderers[i].Owner.Layer)) == 0)
                continue;
            if (renderers[i] is ModelRenderer model)
                Add(model, view, batches);
            else if (renderers[i] is MeshRenderer { Mesh: not null } single)
                Add(single, single.Mesh, view, batches);
        }
    }

    private static void Add(MeshRenderer renderer, Mesh mesh, View view, Batches batches)
    {
        var (centre, radius) = mesh.Bounds;
        if (!view.Sees(renderer.Owner.ToWorld(centre), radius * Largest(renderer.Owner.Scale) + ShadowMargin))
            return;
        var look = SurfaceLook.Of(renderer.SharedMaterial);
        var surface = Surface.Of(renderer.SharedMaterial, look, renderer.CastsShadow);
        batches.For(surface).Add(mesh, new Instance(renderer.Owner.WorldMatrix, look));
    }

    private static void Add(ModelRenderer renderer, View view, Batches batches)
    {
        var at = renderer.Owner.Position;
        var size = Largest(renderer.Owner.Scale);
        if (!view.Sees(at, renderer.Radius * size + ShadowMargin))
            return;
        renderer.SeenInFrame = Time.Frames;
        var look = SurfaceLook.Of(renderer.SharedMaterial);
        var castsShadow = renderer.CastsShadow && renderer.Radius > GroundCover;
        var group = batches.For(Surface.Of(renderer.SharedMaterial, look, castsShadow));
        var pixelsPerUnit = view.PixelsOf(size, at);
        foreach (var (node, mesh) in renderer.Parts)
        {
            var pixels = mesh.Bounds.Radius * pixelsPerUnit;
            if (node.ActiveInScene && pixels >= SmallestPart)
                group.Add(DetailLevels.For(mesh, pixels), new Instance(node.WorldMatrix, look));
        }
    }

    private static float Largest(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
}
