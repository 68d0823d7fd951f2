using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Draws the scene of the running game as each of its cameras sees it.</summary>
internal sealed class SceneDrawer : IDisposable
{
    private static readonly SceneEnvironment InterfaceEnvironment = new() { FogEnd = 0f };

    /// <summary>The faces that are not drawn: the window library calls them the front, the game their back.</summary>
    private const int CounterClockwise = 0;

    /// <summary>The quality from which on edges are smoothed.</summary>
    private const int MinAntialiasingQuality = 3;

    private readonly GpuResourceCache<Mesh, GpuMesh> meshes = new(static mesh => new GpuMesh(mesh));
    private readonly GpuResourceCache<Texture, GpuTexture> textures = new(GpuTexture.ForScene);
    private readonly MeshBatchDrawer solids;
    private readonly SkyDrawer sky = new();
    private readonly QuadDrawer quads;
    private readonly PostProcessPass antialiasing = new("smooth");
    private readonly ColorGrader grader = new();
    private readonly RenderBatches batches = new();
    private readonly List<Renderer> modelParts = [];
    private readonly View view = new();
    private readonly ShadowStrokes shadowStrokes = new();
    private readonly SceneCuller sceneCuller;

    // What the scene is drawn into, and what it is smoothed into; 0 is the window itself.
    private uint target, gradingTarget;

    public SceneDrawer(ShaderProgram flat)
    {
        solids = new MeshBatchDrawer(meshes, textures);
        quads = new QuadDrawer(flat, textures);
        sceneCuller = new SceneCuller(view, batches, shadowStrokes);
        Rlgl.SetCullFace(CounterClockwise);
    }

    /// <summary>Finds out what the first camera sees; it needs nothing of the graphics card, which may still be busy.</summary>
    public void Prepare(SceneRenderList list)
    {
        if (list.Cameras.Count > 0)
            Collect(list, list.Cameras[0], Sunlight.FromScene(list));
    }

    /// <summary>Draws what was prepared. The picture is whole only after <see cref="Finish"/>.</summary>
    public void Draw(SceneRenderList list, uint final)
    {
        var first = list.Cameras.Count > 0 ? list.Cameras[0] : null;
        gradingTarget = grader.Begin(ColorLookup.FindFor(first), final);
        target = Screen.Quality >= MinAntialiasingQuality ? antialiasing.Target : gradingTarget;
        Rlgl.EnableFramebuffer(target);
        Clear(first?.Background ?? Color.Black);
        var sunlight = Sunlight.FromScene(list);
        for (var i = 0; i < list.Cameras.Count; i++)
            Draw(list, list.Cameras[i], sunlight, isFirst: i == 0);
    }

    /// <summary>Smooths and colours the picture, for which all of it must have been painted.</summary>
    public void Finish()
    {
        if (target != gradingTarget)
            antialiasing.DrawTo(gradingTarget);
        grader.End();
        // In every frame, since the tiles of a streamed world come and go that fast.
        meshes.ReleaseUnused();
    }

    /// <summary>Draws an object that stands in the interface, in front of what is there.</summary>
    public void DrawInInterface(SceneObject stage)
    {
        modelParts.Clear();
        modelParts.AddRange(stage.GetBelow<Renderer>(onlyActive: true));
        view.SetToInterface();
        sceneCuller.Collect(modelParts);
        batches.Send();
        Clear(null);
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        solids.Draw(view, batches, Sunlight.ForInterface, InterfaceEnvironment, isTransparentPass: false);
        solids.Draw(view, batches, Sunlight.ForInterface, InterfaceEnvironment, isTransparentPass: true);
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
        shadowStrokes.Dispose();
        meshes.Dispose();
        textures.Dispose();
    }

    private void Collect(SceneRenderList list, Camera camera, in Sunlight sunlight)
    {
        view.Set(camera);
        shadowStrokes.Begin(sunlight.Slope);
        sceneCuller.Collect(list.Renderers);
    }

    private void Draw(SceneRenderList list, Camera camera, in Sunlight sunlight, bool isFirst)
    {
        if (!isFirst)
            Collect(list, camera, sunlight);
        batches.Send();
        solids.DrawShadows(view, batches, shadowStrokes, sunlight);
        Rlgl.EnableFramebuffer(target);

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
        solids.Draw(view, batches, sunlight, list.Environment, isTransparentPass: false);
        if (isFirst && camera.Background is null)
            sky.Draw(view, sunlight, list.Environment);
        solids.Draw(view, batches, sunlight, list.Environment, isTransparentPass: true);
        quads.Draw(list.Renderers, view);
    }

    /// <summary>Without a colour only the depths are forgotten, so that what comes next stands before all that is there.</summary>
    private static void Clear(Color? colour)
    {
        var (rgb, isSeen) = ((colour ?? Color.Black).Rgb * 255f, colour is not null);
        Rlgl.ClearColor((byte)rgb.X, (byte)rgb.Y, (byte)rgb.Z, 255);
        Rlgl.ColorMask(isSeen, isSeen, isSeen, isSeen);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }
}
