using System.Diagnostics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Puts finished frames on the screen and keeps the frame rate. To show a frame is to wait until it is painted; when time is short
/// the game's next frame is run meanwhile, and the picture is shown just before that one is drawn.
/// </summary>
internal sealed class FramePacer
{
    private bool isUnshown;

    public void BeginDrawing()
    {
        Show();
        isUnshown = true;
    }

    /// <param name="begun">When the frame began, as a timestamp of the stopwatch.</param>
    public void EndFrame(long begun)
    {
        var allowed = Screen.FrameRate > 0 ? 1.0 / Screen.FrameRate : 0.0;
        if (Used() < allowed / 2)
            Show();
        else
            SoftwareDrawing.BeginAhead();
        if (allowed - Used() is var spare and > 0)
            Raylib.WaitTime(spare);

        double Used() => Stopwatch.GetElapsedTime(begun).TotalSeconds;
    }

    private void Show()
    {
        if (isUnshown)
            Raylib.SwapScreenBuffer();
        isUnshown = false;
    }
}
