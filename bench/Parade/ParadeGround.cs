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
        using var window = new Window("Parade ground");
        using var game = new Game(1);
        Build();
        window.Attach(game);
        session.Run(window, game);
    }

    /// <summary>Frames per second that the parade reaches when nothing holds it back.</summary>
    public static void MeasureSpeed()
    {
        using var window = new Window("Parade ground");
        using var game = new Game(1);
        Build();
        window.Attach(game);
        Screen.FrameRate = 0;
        var milliseconds = Measure.Median(150, () => Measure.Time(() => window.Frame(game)));
        Measure.Print("parade_fps", 1000.0 / milliseconds, "1/s");
    }

    private static void Build()
    {
        Game.Current.Drawn.Look = new SceneLook
        {
            Ambient = Color.Parse("#7c8aa6"),
            Sky = Color.Parse("#5fa3de"),
            Fog = Color.Parse("#cfe0ea"),
            FogStart = 70f,
            FogEnd = 300f,
        };
        var sun = new SceneObject("Sun") { EulerAngles = new Vector3(48f, 40f, 0f) }.Add<Light>();
        sun.Color = Color.Parse("#fff0cf");
        sun.Intensity = 0.72f;
        Field.Build();
        var camera = new SceneObject("Main Camera") { Tag = "MainCamera", Position = new Vector3(0f, 31f, -52f), EulerAngles = new Vector3(32f, 0f, 0f) }.Add<Camera>();
        camera.FieldOfView = 36f;
        Army(-1, Color.Parse("#2f74e0"));
        Army(1, Color.Parse("#dd3b32"));
    }

    private static void Army(int side, Color color)
    {
        var material = new Material();
        material.SetColor("_TeamColor", color);
        for (var troop = 0; troop < 4; troop++)
            for (var i = 0; i < 90; i++)
            {
                var front = troop < 2 ? 11f : 23f;
                var at = new Vector3(side * (front + i / 15 * 1.6f), 0f, (troop % 2 * 23f) - 21f + i % 15 * 1.4f);
                StandIn.Make(at, side < 0 ? 90f : -90f, material, troop);
            }
    }
}
