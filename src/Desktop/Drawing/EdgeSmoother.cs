using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Takes the steps out of slanting edges: the scene is drawn into a picture, and that onto the window.</summary>
internal sealed unsafe class EdgeSmoother : IDisposable
{
    private readonly ShaderProgram shader = new("smooth");
    private readonly FlatMesh triangle = FlatMesh.WholePicture();
    private RenderTexture2D picture;

    public void Begin()
    {
        if (picture.Texture.Width != Screen.Width || picture.Texture.Height != Screen.Height)
        {
            if (picture.Id != 0)
                Raylib.UnloadRenderTexture(picture);
            picture = Raylib.LoadRenderTexture(Screen.Width, Screen.Height);
            Raylib.SetTextureFilter(picture.Texture, TextureFilter.Bilinear);
            Raylib.SetTextureWrap(picture.Texture, TextureWrap.Clamp);
        }
        Rlgl.EnableFramebuffer(picture.Id);
    }

    public uint Target => picture.Id;

    public void End()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        shader.Use();
        shader.SetTexture("picture", 0, picture.Texture.Id);
        triangle.Draw(0, 3);
    }

    public void Dispose()
    {
        shader.Dispose();
        triangle.Dispose();
        if (picture.Id != 0)
            Raylib.UnloadRenderTexture(picture);
    }
}
