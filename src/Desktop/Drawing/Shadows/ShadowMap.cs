using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Which places of the ground lie in shadow, as a picture of the visible ground. All that casts a shadow is drawn into it as the
/// sunlight throws it down, so the ground needs one look into the picture, and no depths are compared.
/// </summary>
internal sealed unsafe class ShadowMap : IDisposable
{
    private const int Size = 1536;

    /// <summary>Nobody makes out a figure's shadow farther away than so many times the height of the camera.</summary>
    private const float MaxDistanceFactor = 15f;

    private readonly ShaderProgram outlineShader = new("shadow");
    private readonly ShaderProgram fallenShader = new("shadow", "FALLEN");
    private readonly uint picture;
    private readonly uint target;

    public ShadowMap()
    {
        picture = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(picture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        target = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(target, picture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }

    /// <summary>Scale and offset that lead from a place on the ground into the picture.</summary>
    private Vector4 GroundToTexture { get; set; }

    private Vector2 Slope { get; set; }

    public void Draw(View view, in Sunlight sunlight, RenderBatches batches, ShadowStrokes strokes, GpuResourceCache<Mesh, GpuMesh> meshes)
    {
        (GroundToTexture, Slope) = (FitGroundToTexture(view), sunlight.Slope);
        Rlgl.EnableFramebuffer(target);
        // The rim stays free, since the ground beyond the picture takes its colour from there.
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.Viewport(1, 1, Size - 2, Size - 2);
        BlendState.Use(MaterialBlendMode.Opaque);
        Rlgl.DisableDepthTest();
        Rlgl.EnableBackfaceCulling();
        DrawOutlines(batches, meshes);
        Rlgl.DisableBackfaceCulling();
        fallenShader.Use();
        fallenShader.Set("shadowFrame", GroundToTexture);
        strokes.Draw();
    }

    /// <summary>Lets a shader look the shadows up.</summary>
    public void Apply(ShaderProgram ground, int slot)
    {
        ground.Set("sunSlope", Slope);
        ground.Set("shadowFrame", GroundToTexture);
        ground.SetTexture("shadows", slot, picture);
    }

    public void Dispose()
    {
        outlineShader.Dispose();
        fallenShader.Dispose();
        Rlgl.UnloadFramebuffer(target);
        Rlgl.UnloadTexture(picture);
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
                if (batch.ShadowStroke is null)
                    batch.Draw(batches.Buffer, meshes);
        }
    }

    /// <summary>Fits the picture around the ground that the view shows.</summary>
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

    /// <summary>What a corner of the picture shows. Without perspective its ray does not come from the eye.</summary>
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
