using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Draws the scene of the running game as each of its cameras sees it.</summary>
internal sealed class SceneDrawer : IDisposable
{
    private static readonly SceneLook InterfaceLook = new() { FogEnd = 0f };

    /// <summary>The faces that are not drawn: the window library calls them the front, the game their back.</summary>
    private const int CounterClockwise = 0;

    /// <summary>The quality from which on edges are smoothed.</summary>
    private const int LowestSmoothed = 3;

    private readonly CardStore<Mesh, CardMesh> meshes = new(static mesh => new CardMesh(mesh));
    private readonly CardStore<Texture, CardTexture> textures = new(CardTexture.ForScene);
    private readonly SolidDrawer solids;
    private readonly SkyDrawer sky = new();
    private readonly QuadDrawer quads;
    private readonly PictureFilter smoother = new("smooth");
    private readonly ColorGrader grader = new();
    private readonly Batches batches = new();
    private readonly List<Renderer> modelParts = [];
    private readonly View view = new();
    private readonly ShadowStrokes strokes = new();
    private readonly Collector collector;

    // What the scene is drawn into, and what it is smoothed into; 0 is the window itself.
    private uint target, ungraded;

    public SceneDrawer(ShaderProgram flat)
    {
        solids = new SolidDrawer(meshes, textures);
        quads = new QuadDrawer(flat, textures);
        collector = new Collector(view, batches, strokes);
        Rlgl.SetCullFace(CounterClockwise);
    }

    /// <summary>Finds out what the first camera sees; it needs nothing of the graphics card, which may still be busy.</summary>
    public void Prepare(DrawnScene scene)
    {
        if (scene.Cameras.Count > 0)
            Collect(scene, scene.Cameras[0], Sunlight.Of(scene));
    }

    /// <summary>Draws what was prepared. The picture is whole only after <see cref="Finish"/>.</summary>
    public void Draw(DrawnScene scene, uint final)
    {
        var first = scene.Cameras.Count > 0 ? scene.Cameras[0] : null;
        ungraded = grader.Begin(ColorLookup.Beside(first), final);
        target = Screen.Quality >= LowestSmoothed ? smoother.Target : ungraded;
        Rlgl.EnableFramebuffer(target);
        Clear(first?.Background ?? Color.Black);
        var sunlight = Sunlight.Of(scene);
        for (var i = 0; i < scene.Cameras.Count; i++)
            Draw(scene, scene.Cameras[i], sunlight, isFirst: i == 0);
    }

    /// <summary>Smooths and colours the picture, for which all of it must have been painted.</summary>
    public void Finish()
    {
        if (target != ungraded)
            smoother.ShowIn(ungraded);
        grader.End();
        // In every frame, since the tiles of a streamed world come and go that fast.
        meshes.Sweep();
    }

    /// <summary>Draws an object that stands in the interface, in front of what is there.</summary>
    public void DrawInInterface(SceneObject stand)
    {
        modelParts.Clear();
        modelParts.AddRange(stand.GetBelow<Renderer>(onlyActive: true));
        view.SetToInterface();
        collector.Collect(modelParts);
        batches.Send();
        Clear(null);
        Rlgl.EnableDepthTest();
        Rlgl.EnableBackfaceCulling();
        solids.Draw(view, batches, Sunlight.OfInterface, InterfaceLook, seenThrough: false);
        solids.Draw(view, batches, Sunlight.OfInterface, InterfaceLook, seenThrough: true);
        quads.Draw(modelParts, view);
    }

    public void Sweep()
    {
        textures.Sweep();
        batches.Sweep();
    }

    public void Dispose()
    {
        solids.Dispose();
        sky.Dispose();
        quads.Dispose();
        smoother.Dispose();
        grader.Dispose();
        batches.Dispose();
        strokes.Dispose();
        meshes.Dispose();
        textures.Dispose();
    }

    private void Collect(DrawnScene scene, Camera camera, in Sunlight sunlight)
    {
        view.Set(camera);
        strokes.Begin(sunlight.Slope);
        collector.Collect(scene.Renderers);
    }

    private void Draw(DrawnScene scene, Camera camera, in Sunlight sunlight, bool isFirst)
    {
        if (!isFirst)
            Collect(scene, camera, sunlight);
        batches.Send();
        solids.DrawShadows(view, batches, strokes, sunlight);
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
        solids.Draw(view, batches, sunlight, scene.Look, seenThrough: false);
        if (isFirst && camera.Background is null)
            sky.Draw(view, sunlight, scene.Look);
        solids.Draw(view, batches, sunlight, scene.Look, seenThrough: true);
        quads.Draw(scene.Renderers, view);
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
