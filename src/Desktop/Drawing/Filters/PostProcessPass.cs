using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>An offscreen render target whose content is copied to another target through a shader.</summary>
internal sealed class PostProcessPass(string shader) : IDisposable
{
    private readonly DynamicMesh triangle = DynamicMesh.FullScreenTriangle();
    private RenderTexture2D image;

    public ShaderProgram Shader { get; } = new(shader);

    /// <summary>Framebuffer to draw into, as large as the window.</summary>
    public uint Target
    {
        get
        {
            if ((image.Texture.Width, image.Texture.Height) != (Screen.Width, Screen.Height))
            {
                Unload();
                image = Raylib.LoadRenderTexture(Screen.Width, Screen.Height);
            }
            return image.Id;
        }
    }

    /// <summary>Draws the content of <see cref="Target"/> through this pass's shader into another framebuffer; 0 is the window.</summary>
    public void DrawTo(uint framebuffer)
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableDepthTest();
        GlBlendModeSetter.Set(MaterialBlendMode.Opaque);
        Shader.Use();
        Shader.SetTexture("picture", 0, image.Texture.Id);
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
        if (image.Id != 0)
            Raylib.UnloadRenderTexture(image);
    }
}
