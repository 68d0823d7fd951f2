using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Draws the scene of the running game from each of its cameras.</summary>
internal sealed class SceneDrawer : IDisposable
{
    private static readonly SceneEnvironment InterfaceEnvironment = new() { FogEnd = 0f };

    /// <summary>
    /// Argument that makes the window library skip front faces instead of back faces.
    /// What it calls the front is the back of the game's faces.
    /// </summary>
    private const int CullFrontFaces = 0;

    /// <summary>Lowest quality setting of the player at which edges are smoothed.</summary>
    private const int MinAntialiasingQuality = 3;

    private readonly GpuResourceCache<Mesh, GpuMesh> meshes = new(static mesh => new GpuMesh(mesh));
    private readonly GpuResourceCache<Texture, GpuTexture> textures = new(GpuTexture.ForScene);
    private readonly MeshBatchDrawer solids;
    private readonly SkyDrawer sky = new();
    private readonly EffectQuadDrawer quads;
    private readonly PostProcessPass antialiasing = new("smooth");
    private readonly ColorGrader grader = new();
    private readonly RenderBatches batches = new();
    private readonly List<Renderer> modelParts = [];
    private readonly View view = new();
    private readonly SmallPartShadowDrawer drawer = new();
    private readonly SceneCuller sceneCuller;

    /// <summary>
    /// Framebuffers for the scene before and after its edges are smoothed; 0 is the window. Both are the same if they are not smoothed.
    /// </summary>
    private uint sceneTarget, gradingTarget;

    public SceneDrawer(ShaderProgram flat)
    {
        solids = new MeshBatchDrawer(meshes, textures);
        quads = new EffectQuadDrawer(flat, textures);
        sceneCuller = new SceneCuller(view, batches, drawer);
        Rlgl.SetCullFace(CullFrontFaces);
    }

    /// <summary>Culls the scene for the first camera. This makes no OpenGL calls, so it never waits for the previous frame.</summary>
    public void Prepare(SceneRendererRegistry registry)
    {
        if (registry.Cameras.Count > 0)
            Collect(registry, registry.Cameras[0], SceneLightUniforms.FromScene(registry));
    }

    /// <summary>Draws the scene, culled in advance, into a framebuffer. The image is complete only after <see cref="Finish"/>.</summary>
    public void Draw(SceneRendererRegistry registry, uint destination)
    {
        var first = registry.Cameras.Count > 0 ? registry.Cameras[0] : null;
        gradingTarget = grader.Begin(ColorLookupEffect.GetActive(first), destination);
        sceneTarget = Screen.Quality >= MinAntialiasingQuality ? antialiasing.Target : gradingTarget;
        Rlgl.EnableFramebuffer(sceneTarget);
        Clear(first?.Background ?? Color.Black);
        var uniforms = SceneLightUniforms.FromScene(registry);
        for (var i = 0; i < registry.Cameras.Count; i++)
            Draw(registry, registry.Cameras[i], uniforms, isFirst: i == 0);
    }

    /// <summary>
    /// Smooths the edges of the drawn image, grades its colours, and releases meshes that have not been drawn for a while. This waits until
    /// the scene has been rasterized.
    /// </summary>
    public void Finish()
    {
        if (sceneTarget != gradingTarget)
            antialiasing.DrawTo(gradingTarget);
        grader.End();
        // Every frame, since a streamed world replaces its tiles quickly.
        meshes.ReleaseUnused();
    }

    /// <summary>Draws a 3D model that is part of the interface, in front of everything drawn before.</summary>
    public void DrawInInterface(SceneObject model)
    {
        modelParts.Clear();
        modelParts.AddRange(model.GetInSubtree<Renderer>(onlyActive: true));
        view.SetForInterface();
        sceneCuller.Collect(modelParts);
        batches.Send();
        Clear(null);
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        solids.Draw(view, batches, SceneLightUniforms.ForInterface, InterfaceEnvironment, isTransparentPass: false);
        solids.Draw(view, batches, SceneLightUniforms.ForInterface, InterfaceEnvironment, isTransparentPass: true);
        quads.Draw(modelParts, view);
    }

    public void ReleaseUnused()
    {
        textures.ReleaseUnused();
        batches.RemoveUnused();
    }

    public void Dispose()
    {
        solids.Dispose();
        sky.Dispose();
        quads.Dispose();
        antialiasing.Dispose();
        grader.Dispose();
        batches.Dispose();
        drawer.Dispose();
        meshes.Dispose();
        textures.Dispose();
    }

    private void Collect(SceneRendererRegistry registry, Camera camera, in SceneLightUniforms uniforms)
    {
        view.Set(camera);
        drawer.Begin(uniforms.ShadowSlope);
        sceneCuller.Collect(registry.Renderers);
    }

    private void Draw(SceneRendererRegistry registry, Camera camera, in SceneLightUniforms uniforms, bool isFirst)
    {
        if (!isFirst)
            Collect(registry, camera, uniforms);
        batches.Send();
        solids.DrawShadows(view, batches, drawer, uniforms);
        Rlgl.EnableFramebuffer(sceneTarget);

        var (x, y, width, height) = view.Area;
        Rlgl.Viewport(x, y, width, height);
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        if (!isFirst)
        {
            Rlgl.EnableScissorTest();
            Rlgl.Scissor(x, y, width, height);
            Clear(camera.Background);
            Rlgl.DisableScissorTest();
        }
        solids.Draw(view, batches, uniforms, registry.Environment, isTransparentPass: false);
        if (isFirst && camera.Background is null)
            sky.Draw(view, uniforms, registry.Environment);
        solids.Draw(view, batches, uniforms, registry.Environment, isTransparentPass: true);
        quads.Draw(registry.Renderers, view);
    }

    /// <summary>Without a colour only the depth buffer is cleared, so that what is drawn next covers the existing image.</summary>
    private static void Clear(Color? colour)
    {
        var (rgb, isSeen) = ((colour ?? Color.Black).Rgb * 255f, colour is not null);
        Rlgl.ClearColor((byte)rgb.X, (byte)rgb.Y, (byte)rgb.Z, 255);
        Rlgl.ColorMask(isSeen, isSeen, isSeen, isSeen);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }
}
