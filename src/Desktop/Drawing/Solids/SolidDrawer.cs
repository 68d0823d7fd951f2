/*
 * Draws the batches of a view in their sorted order, with a "solid" shader variant picked per
 * surface. Each frame's instances must already have been sent, as batches are drawn from one
 * shared buffer by start index and count. DrawShadows comes before Draw, because ground surfaces
 * read the shadow map it fills. Within Draw, Prepare sets the blending, shader and uniforms that
 * hold for all batches of the surface that follow.
 */
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Draws the batches of a view with the light and the fog of the scene.</summary>
internal sealed class SolidDrawer : IDisposable
{
    /// <summary>Enough to keep the other cores busy while the next ones are prepared.</summary>
    private const int InstancesAtOnce = 2500;

    private readonly CardStore<Mesh, CardMesh> meshes;
    private readonly CardStore<Texture, CardTexture> textures;
    private readonly ShadowMap shadows = new();
    /// <summary>
    /// Filled by ShaderWith as combinations turn up, so a new combination creates its program in
    /// the middle of drawing. Three switches allow at most eight entries.
    /// </summary>
    private readonly Dictionary<Switches, ShaderProgram> shaders = [];

    public SolidDrawer(CardStore<Mesh, CardMesh> meshes, CardStore<Texture, CardTexture> textures) =>
        (this.meshes, this.textures) = (meshes, textures);

    [Flags]
    private enum Switches { Plain = 0, Textured = 1, Ground = 2, Sheen = 4 }

    public void DrawShadows(View view, Batches batches, ShadowStrokes strokes, in Sunlight sunlight) =>
        shadows.Draw(view, sunlight, batches, strokes, meshes);

    /// <summary>Draws what hides things behind it, or what lets them shine through.</summary>
    public void Draw(View view, Batches batches, in Sunlight sunlight, SceneLook look, bool seenThrough)
    {
        var drawn = 0;
        foreach (var surface in batches.Ordered)
        {
            // Reads as (blending is not opaque) != seenThrough, so an opaque surface is skipped
            // when seenThrough is true, and a blended one when it is false.
            if (surface.IsEmpty || surface.Surface.Blending != Blending.Opaque != seenThrough)
                continue;
            Prepare(surface.Surface, view, sunlight, look);
            foreach (var batch in surface.Batches)
            {
                batch.Draw(batches.Buffer, meshes);
                drawn += batch.Instances.Count;
                // Checked after a whole batch, so one mesh with 6000 instances is drawn in full
                // before the work is handed on once.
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
        foreach (var shader in shaders.Values)
            shader.Dispose();
    }

    private ShaderProgram ShaderWith(Switches switches)
    {
        // The names of the set switches become the shader's strings: Ground | Sheen gives "GROUND"
        // and "SHEEN".
        if (!shaders.TryGetValue(switches, out var shader))
            shaders[switches] = shader = new ShaderProgram("solid", switches.ToString().ToUpperInvariant().Split(", "));
        return shader;
    }

    private void Prepare(Surface surface, View view, in Sunlight sunlight, SceneLook look)
    {
        // Unlit, blended or shadow-casting surfaces are not ground and get no shadow map.
        var isGround = !surface.CastsShadow && surface.Blending == Blending.Opaque && !surface.IsUnlit;
        var hasSheen = surface.Sheen != default;
        var shader =
            ShaderWith(If(surface.Texture is not null, Switches.Textured) | If(isGround, Switches.Ground) | If(hasSheen, Switches.Sheen));
        BlendState.Use(surface.Blending);
        shader.Use();
        shader.Set("toClip", view.ToClip);
        shader.Set("eye", view.Eye);
        shader.Set("lit", surface.IsUnlit ? 0f : 1f);
        shader.Set("fog", look.Fog.Rgb);
        // Passing 1 / length spares the shader a division; for fog from 50 to 250 it is 0.005.
        // Equal or reversed limits give 0.
        shader.Set("fogRange", new Vector2(look.FogStart, look.FogEnd > look.FogStart ? 1f / (look.FogEnd - look.FogStart) : 0f));
        sunlight.Apply(shader);
        if (surface.Texture is { } texture)
        {
            shader.Set("textureFrame", surface.TextureFrame);
            shader.SetTexture("picture", 0, textures.Get(texture).Id);
        }
        // Must match the Sheen switch chosen above, since these values are set just for variants
        // that have it.
        if (hasSheen)
            surface.Sheen.Apply(shader);
        if (isGround)
        {
            shader.Set("shade", sunlight.Shade);
            shadows.Apply(shader, 1);
        }

        static Switches If(bool holds, Switches on) => holds ? on : Switches.Plain;
    }
}
