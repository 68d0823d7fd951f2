using System.Diagnostics;
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>The game's window: draws the running game, lets it be heard, and tells it what the player does.</summary>
public sealed class Window : IDisposable
{
    private const int BoostedFrameRate = 120;
    private const int CleanupIntervalFrames = 300;

    /// <summary>The program that shows a web page in the player's browser.</summary>
    private static readonly string Browser = OperatingSystem.IsWindows() ? "explorer" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";

    private readonly InputForwarder inputForwarder = new();
    private readonly SoundCardOutput sound;
    private readonly ShaderProgram unlitShader;
    private readonly SceneDrawer scene;
    private readonly UiDrawer ui;
    private readonly ColorGrader grader;
    private long lastFrame = Stopwatch.GetTimestamp();
    private bool isMinimised;
    private FrameStage stage;
    private bool isMemoryLow;

    /// <exception cref="StartupException">There is nothing to show a window on.</exception>
    public Window(string title)
    {
        if (DisplayInitializer.FindStartupError() is { } refusal)
            throw refusal;
        SoftwareRenderingSetup.RetainMemory();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        DisplayInitializer.OpenWindow(Screen.Width, Screen.Height, title);
        if (!Raylib.IsWindowReady())
            throw new StartupException("The window could not be opened; the lines above say why.", "无法打开窗口，原因见上面几行。");
        Raylib.SetExitKey(KeyboardKey.Null);
        ButtonEventLog.Begin();
        sound = new SoundCardOutput();
        unlitShader = new ShaderProgram("flat");
        scene = new SceneDrawer(unlitShader);
        ui = new UiDrawer(unlitShader, scene);
        grader = new ColorGrader();
        Clipboard.SystemClipboard = (Raylib.GetClipboardText_, Raylib.SetClipboardText);
    }

    /// <summary>How far the latest picture has come.</summary>
    private enum FrameStage { Presented, SceneDrawn, Finished }

    /// <summary>False once the player has closed the window.</summary>
    public bool IsOpen => !Raylib.WindowShouldClose();

    /// <summary>
    /// Enlarges the window by the desktop's scale, unless the desktop does that itself: macOS always does, others then report a scale of 1.
    /// Without a graphics card the window stays small, since drawing takes as long as there are pixels.
    /// </summary>
    public static void ApplyDesktopScale()
    {
        var scale = Raylib.GetWindowScaleDPI().X;
        if (scale <= 1f || OperatingSystem.IsMacOS() || SoftwareRenderingSetup.IsUsed)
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
        game.Sound.Output = sound.Output;
        game.Drawing += Draw;
        game.Application.PageOpened += page => Process.Start(Browser, [page.AbsoluteUri]);
    }

    /// <summary>Runs and shows one frame of the game, and writes it into a PNG file when one is named.</summary>
    public void Frame(Game game, string? screenshotPath = null)
    {
        var isResized = UpdateSize();
        inputForwarder.Report();
        var now = Stopwatch.GetTimestamp();
        var elapsed = Stopwatch.GetElapsedTime(lastFrame, now).TotalSeconds;
        lastFrame = now;
        ReportPause(game);
        if (Time.Frames % CleanupIntervalFrames == 0)
            ReportMemory(game);
        // What the game does next would show in figures that are still to be drawn, under the old words beside them.
        if (ui.ShowsFigures)
            FinishFrame();
        if (!isMinimised)
            game.Frame(elapsed);
        if (screenshotPath is not null)
            Save(screenshotPath);
        // While the player drags its edge, the next frame could not use this picture either, and he would see none until he lets go.
        if (isResized)
            PresentFrame();
        LimitFrameRate(now);
        Raylib.PollInputEvents();
    }

    public void Dispose()
    {
        Clipboard.SystemClipboard = null;
        grader.Dispose();
        ui.Dispose();
        scene.Dispose();
        unlitShader.Dispose();
        sound.Dispose();
        Raylib.CloseWindow();
    }

    /// <summary>Whether the window has another size than before. A picture that was begun for the old one is of no use.</summary>
    private bool UpdateSize()
    {
        var size = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (size == (Screen.Width, Screen.Height))
            return false;
        (Screen.Width, Screen.Height) = size;
        stage = FrameStage.Presented;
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
        if (isMemoryLow == HostMachine.IsMemoryLow)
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
        FinishFrame();
        scene.Prepare(game.RenderList);
        PresentFrame();
        scene.Draw(game.RenderList, grader.Begin(ColorLookup.FindFor(game.Ui.Camera), 0));
        SoftwareRenderingSetup.FlushEarly();
        ui.Prepare(game.Ui);
        stage = FrameStage.SceneDrawn;
        if (Time.Frames % CleanupIntervalFrames != 0)
            return;
        scene.ReleaseUnused();
        ui.ReleaseUnused();
    }

    private void FinishFrame()
    {
        if (stage != FrameStage.SceneDrawn)
            return;
        scene.Finish();
        ui.Draw();
        grader.End();
        SoftwareRenderingSetup.FlushEarly();
        stage = FrameStage.Finished;
    }

    private void PresentFrame()
    {
        FinishFrame();
        if (stage == FrameStage.Finished)
            Raylib.SwapScreenBuffer();
        stage = FrameStage.Presented;
    }

    private void LimitFrameRate(long frameStart)
    {
        var allowed = Screen.FrameRate > 0 ? 1.0 / Math.Max(Screen.FrameRate, Screen.BoostsFrameRate ? BoostedFrameRate : 0) : 0.0;
        if (Used() < allowed / 2)
            PresentFrame();
        if (allowed - Used() is var spare and > 0)
            Raylib.WaitTime(spare);

        double Used() => Stopwatch.GetElapsedTime(frameStart).TotalSeconds;
    }

    private void Save(string path)
    {
        FinishFrame();
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, path);
        Raylib.UnloadImage(image);
    }
}
