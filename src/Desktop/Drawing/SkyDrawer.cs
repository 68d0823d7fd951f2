using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Fills what is left of the picture with the sky: fog at the horizon, the sky's own colour above, and light around the sun.</summary>
internal sealed class SkyDrawer : IDisposable
{
    private readonly ShaderProgram shader = new("sky");
    private readonly FlatMesh triangle = new();

    public SkyDrawer() => triangle.Write([Corner(-1f, -1f), Corner(-1f, 3f), Corner(3f, -1f)]);

    public void Draw(View view, in Sunlight sunlight, SceneLook look)
    {
        Matrix4x4.Invert(view.ToClip, out var toWorld);
        shader.Use();
        shader.Set("toWorld", toWorld);
        shader.Set("horizon", look.Fog.Rgb);
        shader.Set("zenith", look.Sky.Rgb);
        shader.Set("toSun", sunlight.ToSun);
        shader.Set("sun", sunlight.Colour);
        Rlgl.DisableDepthMask();
        triangle.Draw(0, 3);
        Rlgl.EnableDepthMask();
    }

    public void Dispose()
    {
        shader.Dispose();
        triangle.Dispose();
    }

    private static FlatVertex Corner(float x, float y) => new(new Vector3(x, y, 0f), Vector2.Zero, uint.MaxValue);
}
