using System.Diagnostics;
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>The game's window: draws the running game, lets it be heard, and tells it what the player does.</summary>
public sealed class Window : IDisposable
{
    private const int HurriedFrameRate = 120;
    private const int FramesBetweenSweeps = 300;

    /// <summary>The program that shows a web page in the player's browser.</summary>
    private static readonly string Browser = OperatingSystem.IsWindows() ? "explorer" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";

    private readonly Hands hands = new();
    private readonly SoundCard sound;
    private readonly ShaderProgram flat;
    private readonly SceneDrawer scene;
    private readonly UiDrawer ui;
    private readonly ColorGrader grader;
    private long lastFrame = Stopwatch.GetTimestamp();
    private bool isMinimised;
    private Stage stage;
    private bool isMemoryLow;

    /// <exception cref="NoStartException">There is nothing to show a window on.</exception>
    public Window(string title)
    {
        if (Display.Refusal() is { } refusal)
            throw refusal;
        SoftwareDrawing.KeepMemory();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        Display.OpenWindow(Screen.Width, Screen.Height, title);
        if (!Raylib.IsWindowReady())
            throw new NoStartException("The window could not be opened; the lines above say why.", "无法打开窗口，原因见上面几行。");
        Raylib.SetExitKey(KeyboardKey.Null);
        ClickLog.Begin();
        sound = new SoundCard();
        flat = new ShaderProgram("flat");
        scene = new SceneDrawer(flat);
        ui = new UiDrawer(flat, scene);
        grader = new ColorGrader();
        Clipboard.OfSystem = (Raylib.GetClipboardText_, Raylib.SetClipboardText);
    }

    /// <summary>How far the latest picture has come.</summary>
    private enum Stage { Shown, SceneDrawn, Finished }

    /// <summary>False once the player has closed the window.</summary>
    public bool IsOpen => !Raylib.WindowShouldClose();

    /// <summary>
    /// Enlarges the window by the desktop's scale, unless the desktop does that itself: macOS always does, others then report a scale of 1.
    /// Without a graphics card the window stays small, since drawing takes as long as there are pixels.
    /// </summary>
    public static void ApplyDesktopScale()
    {
        var scale = Raylib.GetWindowScaleDPI().X;
        if (scale <= 1f || OperatingSystem.IsMacOS() || SoftwareDrawing.IsUsed)
            return;
        var monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var size = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()) * scale;
        if (size.X >= screen.X || size.Y >= screen.Y)
        {
            // Leaves room for the title and the desktop's bars.
            Raylib.MaximizeWindow();
            return;
        }
        var corner = Raylib.GetMonitorPosition(monitor) + (screen - size) / 2f;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>Makes the window the eyes, ears and hands of a game.</summary>
    public void Attach(Game game)
    {
        game.Sounds.Output = sound.Output;
        game.Drawing += Draw;
        game.Application.PageOpened += page => Process.Start(Browser, [page.AbsoluteUri]);
    }

    /// <summary>Runs and shows one frame of the game, and writes it into a PNG file when one is named.</summary>
    public void Frame(Game game, string? picture = null)
    {
        var isResized = FollowSize();
        hands.Report();
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(lastFrame, now).TotalSeconds;
        lastFrame = now;
        ReportPause(game);
        if (Time.Frames % FramesBetweenSweeps == 0)
            ReportMemory(game);
        // What the game does next would show in figures that are still to be drawn, under the old words beside them.
        if (ui.ShowsFigures)
            FinishPicture();
        if (!isMinimised)
            game.Frame(passed);
        if (picture is not null)
            Save(picture);
        // While the player drags its edge, the next frame could not use this picture either, and he would see none until he lets go.
        if (isResized)
            ShowPicture();
        KeepPace(now);
        Raylib.PollInputEvents();
    }

    public void Dispose()
    {
        Clipboard.OfSystem = null;
        grader.Dispose();
        ui.Dispose();
        scene.Dispose();
        flat.Dispose();
        sound.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Whether the window has another size than before. A picture that was begun for the old one is of no use.</summary>
    private bool FollowSize()
    {
        var size = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (size == (Screen.Width, Screen.Height))
            return false;
        (Screen.Width, Screen.Height) = size;
        stage = Stage.Shown;
        return true;
    }

    /// <summary>A minimised game stands still, like one on a phone that the player has left.</summary>
    private void ReportPause(Game game)
    {
        if (isMinimised == Raylib.IsWindowMinimized())
            return;
        isMinimised = !isMinimised;
        game.Application.ReportPause(isMinimised);
    }

    /// <summary>A computer sends no warning as a phone does, so the window looks. The game is told once for each shortage.</summary>
    private void ReportMemory(Game game)
    {
        if (isMemoryLow == Machine.IsMemoryLow)
            return;
        isMemoryLow = !isMemoryLow;
        if (isMemoryLow)
            game.Application.ReportMemoryLow();
    }

    /// <summary>
    /// Without a graphics card other cores paint what this one describes, and to use a picture is to wait until it is painted. So a frame
    /// goes to the screen in three stages, and when time is short the next frame's work is done between them.
    /// </summary>
    private void Draw()
    {
        var game = Game.Current;
        FinishPicture();
        scene.Prepare(game.Drawn);
        ShowPicture();
        scene.Draw(game.Drawn, grader.Begin(ColorLookup.Beside(game.Ui.Camera), 0));
        SoftwareDrawing.BeginAhead();
        ui.Prepare(game.Ui);
        stage = Stage.SceneDrawn;
        if (Time.Frames % FramesBetweenSweeps != 0)
            return;
        scene.Sweep();
        ui.Sweep();
    }

    private void FinishPicture()
    {
        if (stage != Stage.SceneDrawn)
            return;
        scene.Finish();
        ui.Draw();
        grader.End();
        SoftwareDrawing.BeginAhead();
        stage = Stage.Finished;
    }

    private void ShowPicture()
    {
        FinishPicture();
        if (stage == Stage.Finished)
            Raylib.SwapScreenBuffer();
        stage = Stage.Shown;
    }

    private void KeepPace(long begun)
    {
        var allowed = Screen.FrameRate > 0 ? 1.0 / Math.Max(Screen.FrameRate, Screen.IsHurried ? HurriedFrameRate : 0) : 0.0;
        if (Used() < allowed / 2)
            ShowPicture();
        if (allowed - Used() is var spare and > 0)
            Raylib.WaitTime(spare);

        double Used() => Stopwatch.GetElapsedTime(begun).TotalSeconds;
    }

    private void Save(string path)
    {
        FinishPicture();
        var picture = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(picture, path);
        Raylib.UnloadImage(picture);
    }
}
