/*
 * Draws the instanced meshes of a view, choosing a variant of the "solid" shader by what each
 * surface needs. DrawShadows fills the ground shadow map that Prepare binds for ground surfaces,
 * so it belongs before Draw. Draw covers either the opaque or the blended surfaces per call and
 * keeps the order of the batches. RenderBatches.Send has to run first, since it fills the shared
 * buffer and sets each batch's first instance. Shader variants are created on first use and kept
 * until Dispose.
 */
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Draws the batches of a view with the scene's light and fog.</summary>
internal sealed class MeshBatchDrawer : IDisposable
{
    /// <summary>
    /// Number of instances after which the draw commands are submitted to the graphics driver. With software rendering, its worker threads
    /// then start on them while the next ones are prepared.
    /// </summary>
    private const int InstancesPerFlush = 2500;

    private readonly GpuResourceCache<Mesh, GpuMesh> meshes;
    private readonly GpuResourceCache<Texture, GpuTexture> textures;
    private readonly GroundShadowMap shadows = new();
    private readonly Dictionary<ShaderFeatures, ShaderProgram> shaders = [];

    public MeshBatchDrawer(GpuResourceCache<Mesh, GpuMesh> meshes, GpuResourceCache<Texture, GpuTexture> textures) =>
        (this.meshes, this.textures) = (meshes, textures);

    /// <summary>
    /// The values are distinct bits, so that they combine into one dictionary key. The names matter
    /// too: ShaderWith turns them into the strings passed to the shader, so renaming a member
    /// changes the variant that is requested.
    /// </summary>
    [Flags]
    private enum ShaderFeatures { Plain = 0, Textured = 1, Ground = 2, Sheen = 4 }

    public void DrawShadows(View view, RenderBatches batches, SmallPartShadowDrawer drawer, in SceneLightUniforms uniforms) =>
        shadows.Draw(view, uniforms, batches, drawer, meshes);

    /// <summary>Draws either the opaque or the transparent surfaces.</summary>
    public void Draw(View view, RenderBatches batches, in SceneLightUniforms uniforms, SceneEnvironment environment, bool isTransparentPass)
    {
        var drawn = 0;
        foreach (var surface in batches.Ordered)
        {
            // Skips the surface when its being blended differs from the requested pass: an
            // additive surface gives true != false in the opaque pass, and is left out.
            if (surface.IsEmpty || surface.Surface.Blending != MaterialBlendMode.Opaque != isTransparentPass)
                continue;
            Prepare(surface.Surface, view, uniforms, environment);
            foreach (var batch in surface.Batches)
            {
                // A batch kept from an earlier view can have no instances now. It then draws
                // nothing and adds 0 to the count.
                batch.Draw(batches.Buffer, meshes);
                drawn += batch.Instances.Count;
                if (drawn < InstancesPerFlush)
                    continue;
                SoftwareRenderingTuning.FlushEarly();
                drawn = 0;
            }
        }
    }

    public void Dispose()
    {
        shadows.Dispose();
        foreach (var shader in shaders.Values)
            shader.Dispose();
    }

    private ShaderProgram ShaderWith(ShaderFeatures shaderFeatures)
    {
        // Flags format as a comma-separated list, so Textured | Ground becomes "TEXTURED" and
        // "GROUND". With no flag set, the single string is "PLAIN".
        if (!shaders.TryGetValue(shaderFeatures, out var shader))
            shaders[shaderFeatures] = shader = new ShaderProgram("solid", shaderFeatures.ToString().ToUpperInvariant().Split(", "));
        return shader;
    }

    private void Prepare(SurfaceBatchKey key, View view, in SceneLightUniforms uniforms, SceneEnvironment environment)
    {
        var isGround = !key.CastsShadow && key.Blending == MaterialBlendMode.Opaque && !key.IsUnlit;
        // Compares by value: no rim, no radius and a point at the origin mean no sheen, and the
        // variant without it is used.
        var hasSheen = key.Sheen != default;
        var shader = ShaderWith(
            If(key.Texture is not null, ShaderFeatures.Textured)
            | If(isGround, ShaderFeatures.Ground)
            | If(hasSheen, ShaderFeatures.Sheen));
        GlBlendModeSetter.Set(key.Blending);
        shader.Use();
        shader.Set("toClip", view.ToClip);
        shader.Set("eye", view.Eye);
        shader.Set("lit", key.IsUnlit ? 0f : 1f);
        shader.Set("fog", environment.Fog.Rgb);
        var (fogStart, fogEnd) = (environment.FogStart, environment.FogEnd);
        // The second part is a factor, so that fog from 20 to 120 gives 0.01. If the end does not
        // lie beyond the start, it is 0, which avoids dividing by zero.
        shader.Set("fogRange", new Vector2(fogStart, fogEnd > fogStart ? 1f / (fogEnd - fogStart) : 0f));
        uniforms.Apply(shader);
        if (key.Texture is { } texture)
        {
            shader.Set("textureFrame", key.TextureTransform);
            shader.SetTexture("picture", 0, textures.Get(texture).Id);
        }
        if (hasSheen)
            key.Sheen.Apply(shader);
        if (isGround)
        {
            shader.Set("shade", uniforms.ShadowColor);
            shadows.Apply(shader, 1);
        }

        static ShaderFeatures If(bool holds, ShaderFeatures on) => holds ? on : ShaderFeatures.Plain;
    }
}
