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
    private static readonly Color Red = new(1f, 0f, 0f);

    /// <summary>A red post on white ground, the sun from the left, a blue button over it: each is looked up where it must be.</summary>
    [Fact]
    public void The_window_shows_the_scene_its_shadows_and_the_interface()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("window").FullName, "picture.png");
        (Screen.Width, Screen.Height) = (640, 360);
        using (var window = new Window("Test"))
        using (var game = new Game())
        {
            game.Drawn.Look = new SceneLook { Ambient = new Color(0.5f, 0.5f, 0.5f), FogEnd = 0f };
            new SceneObject("sun") { Rotation = Angles.Look(new Vector3(1f, -1f, 0f)) }.Add<Light>().Color = new Color(0.7f, 0.7f, 0.7f);
            new SceneObject("camera") { Position = new Vector3(0f, 10f, 0f), EulerAngles = new Vector3(90f, 0f, 0f) }.Add<Camera>();
            Add(new Vector3(-20f, 0f, -20f), new Vector3(20f, 0f, 20f), Color.White).CastsShadow = false;
            Add(new Vector3(-0.5f, 2f, -0.5f), new Vector3(0.5f, 2f, 0.5f), Red);
            game.Ui.Add(new UiShape { Color = new Color(0f, 0f, 1f), Width = 300f, Height = 300f });
            window.Attach(game);
            window.Frame(game);
            window.Frame(game, file);
        }

        var picture = Raylib.LoadImage(file);
        var (post, shadow, ground, button) = (At(320, 180), At(388, 180), At(500, 180), At(50, 50));
        Raylib.UnloadImage(picture);
        Assert.True(post.R > 200 && post.G < 20, $"the post is {post}");
        Assert.True(button.B > 200 && button.R < 20, $"the button is {button}");
        Assert.True(ground.R > 200 && shadow.R < ground.R - 50, $"the ground is {ground}, the shadow on it {shadow}");

        Raylib_cs.Color At(int x, int y) => Raylib.GetImageColor(picture, x, y);
    }

    [Fact]
    public void The_window_shows_the_sky_and_effects_before_it()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("window").FullName, "picture.png");
        (Screen.Width, Screen.Height) = (640, 360);
        using (var window = new Window("Test"))
        using (var game = new Game())
        {
            game.Drawn.Look = new SceneLook { Sky = new Color(0f, 0f, 1f), Fog = new Color(0f, 0f, 1f) };
            new SceneObject("camera").Add<Camera>();
            Shine(-2f, Blending.Additive);
            Shine(2f, Blending.Transparent);
            window.Attach(game);
            window.Frame(game);
            window.Frame(game, file);
        }

        var picture = Raylib.LoadImage(file);
        var (sky, added, covering) = (At(320), At(200), At(440));
        Raylib.UnloadImage(picture);
        Assert.True(sky.B > 200 && sky.R < 20, $"the sky is {sky}");
        Assert.True(added.B > 200 && added.R > 200, $"the light before it is {added}");
        Assert.True(covering.B < 20 && covering.R > 200, $"the sign before it is {covering}");

        Raylib_cs.Color At(int x) => Raylib.GetImageColor(picture, x, 180);

        static void Shine(float x, Blending blending) => new SceneObject("sign") { Position = new Vector3(x, 0f, 6f) }.Add(new SpriteRenderer
        {
            Sprite = new Sprite(new Texture(1, 1, [255, 0, 0, 255]), 0, 0, 1, 1),
            PixelsPerUnit = 0.5f,
            SharedMaterial = new Material { Blending = blending },
        });
    }

    private static MeshRenderer Add(Vector3 low, Vector3 high, Color color)
    {
        Vector3[] corners = [low, low with { Z = high.Z }, high, high with { Z = low.Z }];
        var renderer = new SceneObject("plate").Add<MeshRenderer>();
        renderer.Mesh = new Mesh([.. corners.Select(c => new MeshVertex(c, Vector3.UnitY, Vector2.Zero, color.ToRgba()))], [0, 1, 2, 0, 2, 3]);
        return renderer;
    }
}
