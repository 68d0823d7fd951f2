using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Fills the background with the sky: fog at the horizon, the sky's own colour above it, and a glow around the sun.</summary>
internal sealed class SkyDrawer : IDisposable
{
    private readonly ShaderProgram shader = new("sky");
    private readonly DynamicMesh triangle = DynamicMesh.FullScreenTriangle();

    public void Draw(View view, in SceneLightUniforms uniforms, SceneEnvironment environment)
    {
        Matrix4x4.Invert(view.ToClip, out var toWorld);
        GlBlendModeSetter.Set(MaterialBlendMode.Opaque);
        shader.Use();
        shader.Set("toWorld", toWorld);
        shader.Set("horizon", environment.Fog.Rgb);
        shader.Set("zenith", environment.Sky.Rgb);
        shader.Set("toSun", uniforms.ToSun);
        shader.Set("sun", uniforms.LightColor);
        Rlgl.DisableDepthMask();
        triangle.Draw(0, 3);
        Rlgl.EnableDepthMask();
    }

    public void Dispose()
    {
        shader.Dispose();
        triangle.Dispose();
    }
}
