/*
 * Draws the instanced meshes of a view with one of four variants of the "solid" shader.
 * DrawShadows fills the shadow map that Prepare later binds for ground surfaces, so it belongs
 * before Draw. Draw walks the sorted surfaces, sets up the shader for each through Prepare and
 * then draws its batches. The batches must have been sent beforehand, because drawing reads their
 * shared buffer and the start index that sending assigns.
 */
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Draws the batches of a view with the light and the fog of the scene.</summary>
internal sealed class SolidDrawer : IDisposable
{
    /// <summary>Enough to keep the other cores busy while the next ones are prepared.</summary>
    private const int InstancesAtOnce = 2500;

    /// <summary>
    /// Both stores are passed in and are not disposed here, unlike the shadow map and the shaders.
    /// </summary>
    private readonly CardStore<Mesh, CardMesh> meshes;
    private readonly CardStore<Texture, CardTexture> textures;
    private readonly ShadowMap shadows = new();
    private readonly ShaderProgram plain = new("solid");
    private readonly ShaderProgram textured = new("solid", "TEXTURED");
    private readonly ShaderProgram ground = new("solid", "GROUND");
    private readonly ShaderProgram texturedGround = new("solid", "TEXTURED", "GROUND");

    public SolidDrawer(CardStore<Mesh, CardMesh> meshes, CardStore<Texture, CardTexture> textures) =>
        (this.meshes, this.textures) = (meshes, textures);

    public void DrawShadows(View view, Batches batches, ShadowStrokes strokes, in Sunlight sunlight) =>
        shadows.Draw(view, sunlight, batches, strokes, meshes);

    /// <summary>Draws what hides things behind it, or what lets them shine through.</summary>
    public void Draw(View view, Batches batches, in Sunlight sunlight, SceneLook look, bool seenThrough)
    {
        var drawn = 0;
        foreach (var surface in batches.Ordered)
        {
            // The first comparison tells whether the surface blends, the second whether that
            // differs from the requested pass. A transparent surface with seenThrough false gives
            // true != false, and is skipped.
            if (surface.IsEmpty || surface.Surface.Blending != Blending.Opaque != seenThrough)
                continue;
            Prepare(surface.Surface, view, sunlight, look);
            foreach (var batch in surface.Batches)
            {
                batch.Draw(batches.Buffer, meshes);
                drawn += batch.Instances.Count;
                // The count runs on across batches and surfaces: 1000, 1000 and 600 instances
                // reach the limit at the third batch, and counting restarts at 0.
                if (drawn < InstancesAtOnce)
                    continue;
                SoftwareDrawing.BeginAhead();
                drawn = 0;
            }
        }
    }

    public void Dispose()
    {
        shadows.Dispose();
        plain.Dispose();
        textured.Dispose();
        ground.Dispose();
        texturedGround.Dispose();
    }

    private void Prepare(Surface surface, View view, in Sunlight sunlight, SceneLook look)
    {
        // Ground is recognised by its state alone: opaque, lit and casting no shadow. Such
        // surfaces receive the shadow map, so a change to CastsShadow also changes which shader is
        // used.
        var isGround = !surface.CastsShadow && surface.Blending == Blending.Opaque && !surface.IsUnlit;
        var shader = (surface.Texture, isGround) switch
        {
            (null, false) => plain,
            (null, true) => ground,
            (_, false) => textured,
            _ => texturedGround,
        };
        BlendState.Use(surface.Blending);
        shader.Use();
        shader.Set("toClip", view.ToClip);
        shader.Set("eye", view.Eye);
        shader.Set("lit", surface.IsUnlit ? 0f : 1f);
        shader.Set("fog", look.Fog.Rgb);
        // Holds the start and the reciprocal of the length: fog from 10 to 60 gives (10, 0.02). An
        // empty or reversed range gives 0 instead of a division by zero.
        shader.Set("fogRange", new Vector2(look.FogStart, look.FogEnd > look.FogStart ? 1f / (look.FogEnd - look.FogStart) : 0f));
        sunlight.Apply(shader);
        if (surface.Texture is { } texture)
        {
            shader.Set("textureFrame", surface.TextureFrame);
            shader.SetTexture("picture", 0, textures.Get(texture).Id);
        }
        if (isGround)
        {
            shader.Set("shade", sunlight.Shade);
            shadows.Apply(shader, 1);
        }
    }
}
