using System.Numerics;

namespace Engine.Tests;

/// <summary>A running game with a package on a screen of 1920 × 1080, and simulated touches.</summary>
internal sealed class UiScreen : IDisposable
{
    private readonly Game game = new();

    public UiScreen(string items, string name = "Test")
    {
        (Screen.Width, Screen.Height) = (1920, 1080);
        game.Ui.Fonts.Register(new Font(new FontFace(File.ReadAllBytes("/usr/share/fonts/truetype/wqy/wqy-microhei.ttc"))), "Body");
        Frame();
        UiPackage.Add($"<package id=\"{name}\" name=\"{name}\">{items}</package>",
            "package.xml", _ => new Texture(100, 100, new byte[40000]));
    }

    public UiRoot Root => game.Ui;

    public UiDrawList Drawn { get; } = new();

    public T Show<T>(string item) where T : UiObject => (T)Root.Add(UiPackage.Create("Test", item)!);

    public void Frame(double seconds = 0.02)
    {
        game.Frame(seconds);
        Drawn.Clear();
        game.Ui.Draw(Drawn);
    }

    /// <summary>Puts a finger down, moves it through the points and lifts it at the last one, with one frame for each.</summary>
    public void Drag(params Vector2[] points)
    {
        for (var i = 0; i < points.Length; i++)
            Touch(points[i], i == 0 ? TouchPhase.Began : TouchPhase.Moved);
        Touch(points[^1], TouchPhase.Ended);
    }

    public void Click(float x, float y) => Drag(new Vector2(x, y));

    public void Dispose() => game.Dispose();

    private void Touch(Vector2 point, TouchPhase phase)
    {
        Input.Touch(1, new Vector2(point.X, Screen.Height - point.Y), phase);
        Frame();
    }
}
