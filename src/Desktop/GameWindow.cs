using System.Diagnostics;
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>The game's window: draws the running game, plays its sound and forwards the player's input.</summary>
public sealed class GameWindow : IDisposable
{
    private const int BoostedFrameRate = 120;
    private const int CleanupIntervalFrames = 300;

    /// <summary>Command that opens a web page in the player's browser.</summary>
    private const string Browser = "xdg-open";

    private readonly InputForwarder inputForwarder = new();
    private readonly SoundOutput sound;
    private readonly ShaderProgram unlitShader;
    private readonly SceneDrawer scene;
    private readonly UiDrawListRenderer ui;
    private readonly ColorGrader grader;
    private long lastFrame = Stopwatch.GetTimestamp();
    private bool isMinimised;
    private CurrentFrameRenderStage stage;
    private bool isMemoryLow;

    /// <summary>Opens the window, and prepares drawing, sound, mouse input and the clipboard.</summary>
    /// <exception cref="StartupException">No window can be opened on this display.</exception>
    public GameWindow(string title)
    {
        if (GameWindowOpener.FindStartupError() is { } error)
            throw error;
        SoftwareRenderingTuning.RetainMemory();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        GameWindowOpener.OpenWindow(Screen.Width, Screen.Height, title);
        if (!Raylib.IsWindowReady())
            throw new StartupException("The window could not be opened; the lines above say why.", "无法打开窗口，原因见上面几行。");
        Raylib.SetExitKey(KeyboardKey.Null);
        MouseButtonEventQueue.Attach();
        sound = new SoundOutput(title);
        unlitShader = new ShaderProgram("flat");
        scene = new SceneDrawer(unlitShader);
        ui = new UiDrawListRenderer(unlitShader, scene);
        grader = new ColorGrader();
        Clipboard.SystemClipboard = (Raylib.GetClipboardText_, Raylib.SetClipboardText);
    }

    /// <summary>How far the latest frame has been rendered.</summary>
    private enum CurrentFrameRenderStage { Presented, SceneDrawn, Finished }

    /// <summary>False once the player has closed the window.</summary>
    public bool IsOpen => !Raylib.WindowShouldClose();

    /// <summary>
    /// Enlarges the window by the desktop's scale. If the desktop does that itself, it reports a scale of 1.
    /// With software rendering the window stays small, since drawing takes time for each pixel. On a small screen it shrinks.
    /// </summary>
    public static void FitToDesktop()
    {
        var scale = SoftwareRenderingTuning.UsesSoftwareRenderer ? 1f : Math.Max(1f, Raylib.GetWindowScaleDPI().X);
        var monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var initial = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var size = initial * scale;
        var fits = size.X < screen.X && size.Y < screen.Y;
        if (!fits)
            size = Vector2.Min(initial, screen);
        if (size != initial)
        {
            var corner = Raylib.GetMonitorPosition(monitor) + (screen - size) / 2f;
            Raylib.SetWindowSize((int)size.X, (int)size.Y);
            Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        }
        // Leaves room for the title and the desktop's bars. Does nothing without a window manager.
        if (!fits)
            Raylib.MaximizeWindow();
    }

    /// <summary>Connects the game's drawing, sound and web links to this window.</summary>
    public void Attach(Game game)
    {
        game.Sound.Output = sound.Player;
        game.Drawing += Draw;
        game.Application.PageRequested += page => Process.Start(Browser, [page.AbsoluteUri]);
    }

    /// <summary>Runs and shows one frame of the game.</summary>
    /// <param name="game">The attached game.</param>
    /// <param name="screenshotPath">PNG file to write the frame to; null for none.</param>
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
        // Models in the interface are drawn from their live scene objects, so they must be drawn before the game changes them.
        if (ui.ShowsModels)
            FinishFrame();
        if (!isMinimised)
            game.Frame(elapsed);
        if (screenshotPath is not null)
            SaveScreenshot(screenshotPath);
        // While the player drags the window's edge, each frame changes the size and drops the frame in progress: none would ever be shown.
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
        Raylib.CloseWindow();
        sound.Dispose(); // Last, since it can take two seconds.
    }

    /// <summary>Returns whether the window's size has changed. A frame begun in the old size is then dropped.</summary>
    private bool UpdateSize()
    {
        var size = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (size == (Screen.Width, Screen.Height))
            return false;
        (Screen.Width, Screen.Height) = size;
        stage = CurrentFrameRenderStage.Presented;
        return true;
    }

    /// <summary>A minimised game is paused, as on a phone when the player leaves it.</summary>
    private void ReportPause(Game game)
    {
        if (isMinimised == Raylib.IsWindowMinimized())
            return;
        isMinimised = !isMinimised;
        game.Application.ReportPause(isMinimised);
    }

    /// <summary>Desktop systems send no low-memory warning, so the window polls for it. The game is notified once per shortage.</summary>
    private void ReportMemory(Game game)
    {
        if (isMemoryLow == SystemInfo.IsMemoryLow)
            return;
        isMemoryLow = !isMemoryLow;
        if (isMemoryLow)
            game.Application.ReportMemoryLow();
    }

    /// <summary>
    /// With software rendering, worker threads rasterize what this thread submits, and reading an image waits until they are done. So a
    /// frame passes through three stages, and when time is short, the next frame's work runs between them.
    /// </summary>
    private void Draw()
    {
        var game = Game.Current;
        FinishFrame();
        scene.Prepare(game.Rendering);
        PresentFrame();
        scene.Draw(game.Rendering, grader.Begin(ColorLookupEffect.GetActive(game.Ui.ViewShifter), 0));
        SoftwareRenderingTuning.FlushEarly();
        ui.Prepare(game.Ui);
        stage = CurrentFrameRenderStage.SceneDrawn;
        if (Time.Frames % CleanupIntervalFrames != 0)
            return;
        scene.ReleaseUnused();
        ui.ReleaseUnused();
    }

    private void FinishFrame()
    {
        if (stage != CurrentFrameRenderStage.SceneDrawn)
            return;
        scene.Finish();
        ui.Draw();
        grader.End();
        SoftwareRenderingTuning.FlushEarly();
        stage = CurrentFrameRenderStage.Finished;
    }

    private void PresentFrame()
    {
        FinishFrame();
        if (stage == CurrentFrameRenderStage.Finished)
            Raylib.SwapScreenBuffer();
        stage = CurrentFrameRenderStage.Presented;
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

    private void SaveScreenshot(string path)
    {
        FinishFrame();
        var image = Raylib.LoadImageFromScreen();
        Raylib.ExportImage(image, path);
        Raylib.UnloadImage(image);
    }
}
