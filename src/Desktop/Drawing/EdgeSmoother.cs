using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Takes the steps out of slanting edges: the scene is drawn into a picture, and that is copied onto the window.</summary>
internal sealed class EdgeSmoother : IDisposable
{
    private readonly ShaderProgram shader = new("smooth");
    private readonly FlatMesh triangle = FlatMesh.WholePicture();
    private RenderTexture2D picture;

    /// <summary>The picture to draw into, as large as the window.</summary>
    public uint Target
    {
        get
        {
            if ((picture.Texture.Width, picture.Texture.Height) != (Screen.Width, Screen.Height))
            {
                Unload();
                picture = Raylib.LoadRenderTexture(Screen.Width, Screen.Height);
            }
            return picture.Id;
        }
    }

    public void Show()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableDepthTest();
        BlendState.Use(Blending.Opaque);
        shader.Use();
        shader.SetTexture("picture", 0, picture.Texture.Id);
        triangle.Draw(0, 3);
    }

    public void Dispose()
    {
        shader.Dispose();
        triangle.Dispose();
        Unload();
    }

    private void Unload()
    {
        if (picture.Id != 0)
            Raylib.UnloadRenderTexture(picture);
    }
}
