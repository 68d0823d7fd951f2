/*
 * Opens real windows and checks what they draw and which clicks they pass on. The drawing tests
 * give RenderScene a function that fills the game with objects, and get back a function that reads
 * pixels from a saved picture of 640 × 360. They then compare a few pixels, chosen to lie well
 * inside each shape, with wide limits instead of exact colours. The click test runs its own window
 * and sends it input with xdotool.
 */
using System.Diagnostics;
using System.Numerics;
using Desktop;
using Engine;
using Raylib_cs;
using Xunit;
using Camera = Engine.Camera;
using Color = Engine.Color;
using Material = Engine.Material;
using Mesh = Engine.Mesh;
using Texture = Engine.Texture;

public sealed class WindowTests
{
    /// <summary>
    /// A red post on white ground, with the sun from the left, a transparent plate and a blue button. The test checks the pixel of each.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Window_renders_scene_shadows_and_interface(bool isOrthographic)
    {
        var colourAt = RenderScene(game =>
        {
            game.Rendering.Environment = new SceneEnvironment { Ambient = new Color(0.5f, 0.5f, 0.5f), FogEnd = 0f };
            new SceneObject("sun") { Rotation = RotationMath.LookRotation(new Vector3(1f, -1f, 0f)) }.Add<Light>().Color =
                new Color(0.7f, 0.7f, 0.7f);
            // Both projections are checked at the same pixels, so the orthographic size has to
            // keep the shapes in about the same places as the perspective view does.
            new SceneObject("camera") { Position = new Vector3(0f, 10f, 0f), EulerAngles = new Vector3(90f, 0f, 0f) }
                .Add(new Camera { IsOrthographic = isOrthographic, OrthographicSize = 5.8f });
            Add(new Vector3(-20f, 0f, -20f), new Vector3(20f, 0f, 20f), Color.White).CastsShadow = false;
            // The sun shines down at 45 degrees towards +X, so this post at height 2 throws its
            // shadow 2 units to the right, from x = 1.5 to 2.5. At about 31 pixels per unit, pixel
            // 388 is x = 2.2, inside it.
            Add(new Vector3(-0.5f, 2f, -0.5f), new Vector3(0.5f, 2f, 0.5f), new Color(1f, 0f, 0f));
            Add(new Vector3(-1f, 2f, 2f), new Vector3(1f, 2f, 4f), Color.White).SharedMaterial =
                new Material { Color = new Color(1f, 1f, 1f, 0.5f) };
            game.Ui.Add(new UiRoundedRect { Color = new Color(0f, 0f, 1f), Width = 300f, Height = 300f });
        });
        var post = colourAt(320, 180);
        var shadow = colourAt(388, 180);
        var ground = colourAt(500, 180);
        var button = colourAt(50, 50);
        Assert.True(post.R > 200 && post.G < 20, $"the post is {post}");
        Assert.True(button.B > 200 && button.R < 20, $"the button is {button}");
        Assert.True(ground.R > 200 && shadow.R < ground.R - 50, $"the ground is {ground}, the shadow on it {shadow}");
        var faint = colourAt(388, 87);
        // The plate's shadow covers x = 1 to 3 and z = 2 to 4, and this pixel is near (2.2, 3). It
        // has to differ by more than 20 from both the full shadow and the lit ground.
        Assert.True(shadow.R + 20 < faint.R && faint.R < ground.R - 20, $"the shadow of the transparent plate is {faint}");
    }

    [Fact]
    public void Window_renders_sky_and_effects()
    {
        var colourAt = RenderScene(game =>
        {
            game.Rendering.Environment = new SceneEnvironment { Sky = new Color(0f, 0f, 1f), Fog = new Color(0f, 0f, 1f) };
            new SceneObject("camera").Add<Camera>();
            // One pixel at 0.5 pixels per unit makes a sprite 2 units wide. With the two at x = -2
            // and 2, the middle of the picture stays free for the sky.
            Shine(-2f, MaterialBlendMode.Additive);
            Shine(2f, MaterialBlendMode.Transparent);
        });
        var sky = colourAt(320, 180);
        var added = colourAt(200, 180);
        var covering = colourAt(440, 180);
        Assert.True(sky.B > 200 && sky.R < 20, $"the sky is {sky}");
        // Red added to the blue sky keeps the blue, while the other sprite, whose alpha is 255,
        // replaces it. The blue channel tells the two modes apart.
        Assert.True(added.B > 200 && added.R > 200, $"the additive sprite is {added}");
        Assert.True(covering.B < 20 && covering.R > 200, $"the opaque sprite is {covering}");

        static void Shine(float x, MaterialBlendMode mode) =>
            new SceneObject("sign") { Position = new Vector3(x, 0f, 6f) }.Add(new SpriteRenderer
            {
                Sprite = new Sprite(new Texture(1, 1, [255, 0, 0, 255]), 0, 0, 1, 1),
                PixelsPerUnit = 0.5f,
                SharedMaterial = new Material { Blending = mode },
            });
    }

    /// <summary>White terrain with a green overlay on its left half, drawn with a look-up table that swaps green and blue.</summary>
    [Fact]
    public void Window_renders_terrain_overlays_and_color_lookups()
    {
        var colourAt = RenderScene(game =>
        {
            game.Rendering.Environment = new SceneEnvironment { Ambient = Color.White, Sky = Color.Black, Fog = Color.Black, FogEnd = 0f };
            var camera = new SceneObject("camera") { Position = new Vector3(20f, 10f, 20f), EulerAngles = new Vector3(90f, 0f, 0f) };
            camera.Add<Camera>();
            // The pixel index i holds the incoming red in bit 0, blue in bit 1 and green in bit 2.
            // Bit 1 is written as green and bit 2 as blue, which swaps them: i = 4, pure green,
            // becomes 0, 0, 255, pure blue.
            byte[] table =
                [.. Enumerable.Range(0, 8).SelectMany(i => new[] { i & 1, i >> 1 & 1, i >> 2, 1 }).Select(on => (byte)(on * 255))];
            camera.Add(new ColorLookupEffect { Table = new Texture(4, 2, table), Blend = 1f });
            Material[] materials = [new() { Blending = MaterialBlendMode.Transparent }, new() { Color = new Color(0f, 1f, 0f) }];
            foreach (var material in materials)
            {
                // The point lies at x = 12, left of the camera at x = 20. The pixels checked below
                // are 250 to the left and 250 to the right of the picture's middle.
                material.SetVector("_EnchantPoint", new Vector4(12f, 0f, 20f, 0f));
                material.SetFloat("_DistanceOffsetScale", 8f);
            }
            // Written and read back, so the terrain is drawn from what the file format keeps. 41
            // samples over 40 units put the heights one unit apart.
            var tile = TerrainTileSerializer.Write(new TerrainData(41, new Vector3(40f, 1f, 40f), new float[41 * 41]));
            Terrain.Create(TerrainTileSerializer.Read(tile)).Get<Terrain>()!.SharedMaterials = materials;
        });
        var (coated, bare) = (colourAt(70, 180), colourAt(570, 180));
        // Green is drawn as blue because of the table, so the overlay shows up as missing green.
        // White stays white under the swap.
        Assert.True(coated.B > 200 && coated.G < 80, $"the terrain with overlay is {coated}");
        Assert.True(bare.B > 200 && bare.G > 200, $"the terrain without overlay is {bare}");
    }

    [Fact]
    public void Clicks_between_two_frames_reach_the_game()
    {
        // The process id keeps the title unique, since xdotool finds the window by its name.
        var title = $"Clicks {Environment.ProcessId}";
        using var window = new GameWindow(title);
        using var game = new Game();
        // The clicks fall between this frame and the first one of the loop, because the test waits
        // for xdotool to exit. Both presses and releases are thus waiting when the next frame
        // starts.
        window.Frame(game);
        // Sent only to this window, so that the test does not click anything else on the desktop.
        Process.Start("xdotool", ["search", "--sync", "--name", title, "click", "--window", "%1", "--repeat", "2", "1"]).WaitForExit();
        var phases = new List<TouchPhase>();
        for (var clock = Stopwatch.StartNew(); phases.Count < 4 && clock.Elapsed.TotalSeconds < 60;)
        {
            window.Frame(game);
            // Other phases, such as a resting touch, are left out because their number depends on
            // the frames. The loop ends at four entries or after a minute.
            phases.AddRange(Input.Touches.Select(touch => touch.Phase).Where(phase => phase is TouchPhase.Began or TouchPhase.Ended));
        }
        Assert.Equal([TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended], phases);
    }

    /// <summary>Opens a window on a game, and returns the colours of its second frame by pixels from the upper left.</summary>
    private static Func<int, int, Raylib_cs.Color> RenderScene(Action<Game> build)
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var file = folder + "/picture.png";
        (Screen.Width, Screen.Height) = (640, 360);
        // The game is disposed before the window, in the reverse order of these lines.
        using (var window = new GameWindow("Test"))
        using (var game = new Game())
        {
            build(game);
            window.Attach(game);
            window.Frame(game);
            window.Frame(game, file);
        }
        // The image lives in main memory, so its pixels can be read after the window is closed and
        // the folder deleted.
        var image = Raylib.LoadImage(file);
        Directory.Delete(folder, recursive: true);
        return (x, y) => Raylib.GetImageColor(image, x, y);
    }

    /// <summary>
    /// Makes a level rectangle from two opposite corners, which must have the same height. The
    /// corners run clockwise seen from above, and the normals point up.
    /// </summary>
    private static MeshRenderer Add(Vector3 low, Vector3 high, Color color)
    {
        Vector3[] corners = [low, low with { Z = high.Z }, high, high with { Z = low.Z }];
        var renderer = new SceneObject("plate").Add<MeshRenderer>();
        renderer.Mesh =
            new Mesh([.. corners.Select(c => new MeshVertex(c, Vector3.UnitY, Vector2.Zero, color.ToRgba()))], [0, 1, 2, 0, 2, 3]);
        return renderer;
    }
}
