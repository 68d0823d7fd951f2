/*
 * Puts the whole parade together and either shows it in a window or times its frames. Both ways
 * open the content, then a window and a game, and call Build, which fills the current game with
 * light, camera, land, armies, panel and orders. Build works through Game.Current, so the game has
 * to exist before it is called.
 */
using System.Numerics;
using Desktop;
using Engine;

namespace Bench;

/// <summary>Two armies on a field: shows what the engine layer can draw, and measures how fast.</summary>
internal static class ParadeGround
{
    public static void Show(string[] args)
    {
        var session = Session.Parse(args);
        var content = new ParadeContent();
        using var window = new Window("Parade ground");
        using var game = new Game(1);
        Build(content);
        window.Attach(game);
        session.Run(window, game);
    }

    /// <summary>Frames per second that the parade reaches when nothing holds it back. It needs a display.</summary>
    public static void MeasureSpeed()
    {
        if (!Measure.HasDisplay("parade_fps"))
            return;
        var content = new ParadeContent();
        using var window = new Window("Parade ground");
        using var game = new Game(1);
        Build(content);
        window.Attach(game);
        Screen.FrameRate = 0;
        // The median of 150 timed frames, so a few slow ones hardly count. A median of 5 ms is
        // printed as 200.
        var milliseconds = Measure.Median(150, () => Measure.Time(() => window.Frame(game)));
        Measure.Print("parade_fps", 1000.0 / milliseconds, "1/s");
    }

    private static void Build(ParadeContent content)
    {
        Game.Current.Drawn.Look = new SceneLook
        {
            Ambient = Color.Parse("#7c8aa6"),
            Sky = Color.Parse("#5fa3de"),
            Fog = Color.Parse("#cfe0ea"),
            FogStart = 80f,
            FogEnd = 330f,
        };
        var sun = new SceneObject("Sun") { EulerAngles = new Vector3(42f, 48f, 0f) }.Add<Light>();
        (sun.Color, sun.Intensity) = (Color.Parse("#fff0cf"), 0.72f);
        var camera = new SceneObject("Main Camera") { Tag = "MainCamera" };
        camera.Add<Camera>().FieldOfView = 40f;
        camera.Add<FieldCamera>();

        content.Find<Template>("Land/meadow.template").Instantiate();
        // The sign puts blue at negative x and red at positive x, facing each other.
        var (blue, red) = (new Army(content, Color.Parse("#2f74e0"), -1f), new Army(content, Color.Parse("#dd3b32"), 1f));
        // Has to precede UiPackage.Create, since it adds the package that holds the panel.
        content.Dress(Game.Current.Ui);
        var panel = (UiComponent)UiPackage.Create("Parade", "Panel")!;
        Game.Current.Ui.Add(panel);
        panel.Fill();
        // Comes last because Read runs the script at once, with the armies and the panel in its
        // hands.
        new SceneObject("Orders").Add<Orders>().Read(blue, red, panel);
    }
}
