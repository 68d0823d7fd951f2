using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Something is drawn into a picture, and a shader copies that on.</summary>
internal sealed class PictureFilter(string shader) : IDisposable
{
    private readonly FlatMesh triangle = FlatMesh.WholePicture();
    private RenderTexture2D picture;

    public ShaderProgram Shader { get; } = new(shader);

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

    /// <summary>The target 0 is the window itself.</summary>
    public void ShowIn(uint target)
    {
        Rlgl.EnableFramebuffer(target);
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableDepthTest();
        BlendState.Use(Blending.Opaque);
        Shader.Use();
        Shader.SetTexture("picture", 0, picture.Texture.Id);
        triangle.Draw(0, 3);
    }

    public void Dispose()
    {
        Shader.Dispose();
        triangle.Dispose();
        Unload();
    }

    private void Unload()
    {
        if (picture.Id != 0)
            Raylib.UnloadRenderTexture(picture);
    }
}
