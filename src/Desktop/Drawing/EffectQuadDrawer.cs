/*
 * Turns the visible effect quads into one list of triangles per view and draws it in as few calls
 * as their order allows. Draw first collects and sorts the renderers, then lets each append its
 * triangles, and finally uploads the whole list and draws it range by range. The lists are fields
 * that are cleared and refilled by each call, so their contents hold only until the next one.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Draws particles, trails, sprites and other quads after all meshes, the farthest first.</summary>
internal sealed class EffectQuadDrawer(ShaderProgram shader, GpuResourceCache<Texture, GpuTexture> textures) : IDisposable
{
    private readonly List<(EffectQuadRendererBase Renderer, float Distance)> visible = [];
    /// <summary>
    /// Holds only where each range starts: it ends where the next one starts, or at the end of the
    /// vertices for the last.
    /// </summary>
    private readonly List<(int First, Texture? Texture, MaterialBlendMode Blending)> drawRanges = [];
    private readonly List<UnlitVertex> vertices = [];
    private readonly QuadList quads = new();
    private readonly DynamicMesh mesh = new();

    public void Draw(IReadOnlyList<Renderer> renderers, View view)
    {
        Collect(renderers, view);
        vertices.Clear();
        drawRanges.Clear();
        foreach (var (renderer, _) in visible)
            Add(renderer, view.Viewer);
        // Leaves before any render state is changed, so nothing has to be restored.
        if (vertices.Count == 0)
            return;

        mesh.Write(CollectionsMarshal.AsSpan(vertices));
        // Quads are seen from both sides. They are still tested against the depth of the meshes
        // but write none, or a near transparent quad could cut holes into others; both settings
        // are restored after the loop for later drawing.
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        for (var i = 0; i < drawRanges.Count; i++)
        {
            var (first, texture, mode) = drawRanges[i];
            var end = i + 1 < drawRanges.Count ? drawRanges[i + 1].First : vertices.Count;
            GlBlendModeSetter.Set(mode);
            shader.Use();
            shader.Set("toClip", view.ToClip);
            shader.SetTexture("picture", 0, texture is null ? Rlgl.GetTextureIdDefault() : textures.Get(texture).Id);
            mesh.Draw(first, end - first);
        }
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>
    /// The shader and the textures are passed in and shared, so only the mesh is released here.
    /// </summary>
    public void Dispose() => mesh.Dispose();

    private void Collect(IReadOnlyList<Renderer> renderers, View view)
    {
        visible.Clear();
        for (var i = 0; i < renderers.Count; i++)
            if (renderers[i] is EffectQuadRendererBase { IsEmpty: false } renderer && (view.LayerMask & (1 << renderer.Owner.Layer)) != 0)
                visible.Add((renderer, Vector3.DistanceSquared(renderer.Owner.Position, view.Eye)));
        // The material's order comes first and distance only decides between equal orders, so a
        // near quad of order 0 is drawn before a far one of order 1. Squared distances sort the
        // same way as real ones.
        visible.Sort(static (a, b) =>
        {
            var order = Order(a.Renderer).CompareTo(Order(b.Renderer));
            return order != 0 ? order : b.Distance.CompareTo(a.Distance);
        });

        static int Order(Renderer renderer) => renderer.SharedMaterial?.Order ?? 0;
    }

    private void Add(EffectQuadRendererBase renderer, in BillboardViewpoint viewpoint)
    {
        quads.Clear();
        renderer.AddQuads(viewpoint, quads);
        if (quads.Vertices.Count == 0)
            return;
        var material = renderer.SharedMaterial;
        var range = (First: vertices.Count, renderer.Texture, Blending: material?.Blending ?? MaterialBlendMode.Transparent);
        // Only neighbours with the same texture and blending share a range, since merging others
        // would break the drawing order: textures A, A, B, A make three ranges.
        if (drawRanges.Count == 0 || (drawRanges[^1].Texture, drawRanges[^1].Blending) != (range.Texture, range.Blending))
            drawRanges.Add(range);
        var tint = TintOf(material);
        var corners = CollectionsMarshal.AsSpan(quads.Vertices);
        if (renderer.DepthBias > 0f)
            MoveTowardsCamera(corners, viewpoint.Position, renderer.DepthBias);
        // Each four corners become two triangles, 0-1-2 and 0-2-3, so 8 corners add 12 vertices.
        // The bound skips an incomplete last quad.
        for (var i = 0; i + 3 < corners.Length; i += 4)
        {
            AddCorner(corners[i], tint);
            AddCorner(corners[i + 1], tint);
            AddCorner(corners[i + 2], tint);
            AddCorner(corners[i], tint);
            AddCorner(corners[i + 2], tint);
            AddCorner(corners[i + 3], tint);
        }
    }

    /// <summary>
    /// Moves the corners of quads towards the camera, at most halfway, so that they are not hidden by what is just in front of them. They
    /// move along their lines of sight, so their position on the screen stays the same.
    /// </summary>
    private static void MoveTowardsCamera(Span<EffectQuadVertex> corners, Vector3 eye, float distance)
    {
        // The first corner's distance sets one fraction for all corners, which shrinks the
        // renderer's quads evenly towards the eye. A bias of 1 at distance 4 gives 0.25; at
        // distance 1.5 the limit of 0.5 applies, as it does when the corner lies exactly at the
        // eye and the division gives infinity.
        var fraction = MathF.Min(0.5f, distance / Vector3.Distance(corners[0].Position, eye));
        foreach (ref var corner in corners)
            corner = corner with { Position = Vector3.Lerp(corner.Position, eye, fraction) };
    }

    /// <summary>
    /// A white tint changes nothing, so the packed colour is taken over without being converted
    /// back and forth.
    /// </summary>
    private void AddCorner(in EffectQuadVertex corner, Color tint) =>
        vertices.Add(
            new UnlitVertex(corner.Position, corner.Uv, tint == Color.White ? corner.Rgba : (Color.FromRgba(corner.Rgba) * tint).ToRgba()));

    /// <summary>
    /// Returns the colour by which a material multiplies its texture; white without a material. The "_TintColor" of effects is doubled: one
    /// half leaves the texture unchanged.
    /// </summary>
    private static Color TintOf(Material? material)
    {
        if (material is null)
            return Color.White;
        return material.Has("_TintColor") ? material.Color * material.GetColor("_TintColor") * new Color(2f, 2f, 2f, 2f) : material.Color;
    }
}
