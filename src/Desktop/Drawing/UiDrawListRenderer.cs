/*
 * Draws the interface from a list of vertices and ranges, in two steps that must run in this
 * order. Prepare has the interface fill the list and unrolls its indices into plain vertices; Draw
 * uploads these and walks the ranges, each a clipped run of triangles with one texture or a 3D
 * model. The list and vertices hold the captured state in between, so the interface may change
 * before Draw runs.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Draws the interface over the finished scene.</summary>
internal sealed class UiDrawListRenderer(ShaderProgram shader, SceneDrawer scene) : IDisposable
{
    private readonly GpuResourceCache<Texture, GpuTexture> textures = new(GpuTexture.ForInterface);
    private readonly UiDrawList list = new();
    private readonly List<UnlitVertex> vertices = [];
    private readonly DynamicMesh mesh = new();

    /// <summary>
    /// Whether the interface contains 3D models. They are drawn in the state that they have during <see cref="Draw"/>, not in the one that
    /// was captured before.
    /// </summary>
    public bool ShowsModels { get; private set; }

    /// <summary>Captures the interface's current state for <see cref="Draw"/>.</summary>
    public void Prepare(UiRoot root)
    {
        list.Clear();
        root.Draw(list);
        ShowsModels = list.Ranges.Exists(static range => range.Model is not null);
        vertices.Clear();
        var corners = CollectionsMarshal.AsSpan(list.Vertices);
        // Each index becomes a vertex of its own, so a range's FirstIndex and IndexCount also
        // count vertices: the indices 0, 1, 2, 0, 2, 3 give six.
        foreach (var index in list.Indices)
            vertices.Add(new UnlitVertex(new Vector3(corners[index].Position, 0f), corners[index].Uv, corners[index].Rgba));
    }

    public void Draw()
    {
        mesh.Write(CollectionsMarshal.AsSpan(vertices));
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Begin();
        foreach (var range in list.Ranges)
        {
            SetClip(range.Clip);
            if (range.Model is { } model)
            {
                scene.DrawInInterface(model);
                // The scene may leave its own state and shader behind, so the interface's are set
                // again for the next range.
                Begin();
            }
            else
            {
                shader.SetTexture("picture", 0, range.Texture is null ? Rlgl.GetTextureIdDefault() : textures.Get(range.Texture).Id);
                mesh.Draw(range.FirstIndex, range.IndexCount);
            }
        }
        // Otherwise the last range's clip would also cut whatever is drawn next.
        Rlgl.DisableScissorTest();
    }

    public void ReleaseUnused() => textures.ReleaseUnused();

    public void Dispose()
    {
        mesh.Dispose();
        textures.Dispose();
    }

    private void Begin()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        // Comes before shader.Use, since a change of blend mode unbinds the shader.
        GlBlendModeSetter.Set(MaterialBlendMode.Transparent);
        shader.Use();
        // Pixel (0, 0) is the upper left corner and y grows downwards, so it lands at (-1, 1) in
        // clip space.
        shader.Set("toClip", Matrix4x4.CreateOrthographicOffCenter(0f, Screen.Width, Screen.Height, 0f, -1f, 1f));
    }

    private static void SetClip((float X, float Y, float Width, float Height)? clip)
    {
        if (clip is not { } area)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        // Rounds the edges, not the size, so that neighbouring areas meet without a gap: X 10.4
        // and Width 20.3 give 10 to 31.
        var (left, right) = ((int)MathF.Round(area.X), (int)MathF.Round(area.X + area.Width));
        var (top, bottom) = ((int)MathF.Round(area.Y), (int)MathF.Round(area.Y + area.Height));
        Rlgl.EnableScissorTest();
        // OpenGL counts from the lower edge: with a height of 600, a bottom of 150 becomes 450. A
        // negative size would be an error, hence the zero.
        Rlgl.Scissor(left, Screen.Height - bottom, Math.Max(0, right - left), Math.Max(0, bottom - top));
    }
}
