using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Texture of the visible ground with the darkness of the shadow at each point. All shadow casters are projected into it along the
/// sunlight, so the ground needs a single texture look-up and no depth comparison.
/// </summary>
internal sealed unsafe class GroundShadowMap : IDisposable
{
    private const int Size = 1536;

    /// <summary>Maximum distance of shadows from the camera, in multiples of its height. Beyond it they are too small to see.</summary>
    private const float MaxDistanceFactor = 15f;

    private readonly ShaderProgram outlineShader = new("shadow");
    private readonly ShaderProgram strokeShader = new("shadow", "PROJECTED");
    private readonly uint texture;
    private readonly uint target;

    public GroundShadowMap()
    {
        texture = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        target = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(target, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }

    /// <summary>Converts positions on the ground to texture coordinates: X and Y are the scale, Z and W the offset.</summary>
    private Vector4 GroundToTexture { get; set; }

    private Vector2 Slope { get; set; }

    public void Draw(
        View view, in SceneLightUniforms uniforms, RenderBatches batches, SmallPartShadowDrawer drawer,
        GpuResourceCache<Mesh, GpuMesh> meshes)
    {
        (GroundToTexture, Slope) = (FitGroundToTexture(view), uniforms.ShadowSlope);
        Rlgl.EnableFramebuffer(target);
        // The border stays clear, since clamping extends it over the ground outside the texture.
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(1, 1, Size - 2, Size - 2);
        GlBlendModeSetter.SetToMaximum();
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        DrawOutlines(batches, meshes);
        Rlgl.DisableBackfaceCulling();
        strokeShader.Use();
        strokeShader.Set("shadowFrame", GroundToTexture);
        drawer.Draw();
    }

    /// <summary>Gives the ground's shader the shadow texture, in this texture slot, and the values for looking it up.</summary>
    public void Apply(ShaderProgram groundShader, int textureSlot)
    {
        groundShader.Set("sunSlope", Slope);
        groundShader.Set("shadowFrame", GroundToTexture);
        groundShader.SetTexture("shadows", textureSlot, texture);
    }

    public void Dispose()
    {
        outlineShader.Dispose();
        strokeShader.Dispose();
        Rlgl.UnloadFramebuffer(target);
        Rlgl.UnloadTexture(texture);
    }

    private void DrawOutlines(RenderBatches batches, GpuResourceCache<Mesh, GpuMesh> meshes)
    {
        outlineShader.Use();
        outlineShader.Set("sunSlope", Slope);
        outlineShader.Set("shadowFrame", GroundToTexture);
        foreach (var surface in batches.Ordered)
        {
            if (!surface.Surface.CastsShadow)
                continue;
            foreach (var batch in surface.Batches)
                if (batch.PartShadow is null)
                    batch.Draw(batches.Buffer, meshes);
        }
    }

    /// <summary>
    /// Returns the scale and the offset with which the texture covers exactly the visible part of the ground, up to the maximum distance of
    /// shadows.
    /// </summary>
    private static Vector4 FitGroundToTexture(View view)
    {
        Matrix4x4.Invert(view.ToClip, out var toWorld);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var corner = 0; corner < 4; corner++)
        {
            var at = GroundUnder(toWorld, new Vector2(corner % 2 * 2 - 1, corner / 2 * 2 - 1));
            (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
        }
        var scale = Vector2.One / Vector2.Max(high - low, Vector2.One);
        return new Vector4(scale, -low.X * scale.X, -low.Y * scale.Y);
    }

    /// <summary>
    /// Returns the point of the ground that is visible at a corner of the screen, or one at the maximum distance of shadows if the ground
    /// is farther away or the corner shows the sky. In an orthographic view the ray does not start at the camera.
    /// </summary>
    private static Vector2 GroundUnder(in Matrix4x4 toWorld, Vector2 corner)
    {
        var (start, end) = (At(toWorld, -1f), At(toWorld, 1f));
        var direction = Vector3.Normalize(end - start);
        var farthest = MaxDistanceFactor * MathF.Max(start.Y, 4f);
        var length = direction.Y < 0f ? MathF.Min(-start.Y / direction.Y, farthest) : farthest;
        return (start + direction * MathF.Max(length, 0f)).ToGround();

        Vector3 At(in Matrix4x4 toWorld, float depth)
        {
            var point = Vector4.Transform(new Vector4(corner, depth, 1f), toWorld);
            return point.AsVector3() / point.W;
        }
    }
}
