using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Checks the display and opens the window on it. The window library crashes on a display that it cannot use.</summary>
public static unsafe partial class GameWindowOpener
{
    private const string Library = "libX11.so.6";

    /// <summary>Exit code that tells ./play to start the game once more, with software rendering.</summary>
    private const int NeedsSoftwareRendering = 3;

    /// <summary>How GLFW's error message begins if the display offers only older versions of OpenGL.</summary>
    private const string OldOpenGlError = "GLFW: Error: 65543";

    /// <summary>How GLFW's error messages begin if there is no OpenGL, an unsupported version, or no matching pixel format.</summary>
    private static readonly string[] OpenGlErrors = ["GLFW: Error: 65542", OldOpenGlError, "GLFW: Error: 65545"];

    /// <summary>
    /// Returns an error with a message for the player if no window can be opened on this display; otherwise null.
    /// </summary>
    public static StartupException? FindStartupError()
    {
        var (name, wayland) = (Variable("DISPLAY"), Variable("WAYLAND_DISPLAY"));
        if (name.Length == 0)
            return wayland.Length == 0
                ? new("There is no display to open a window on. Start the game with ./play, which brings a virtual one.",
                    "没有可以打开窗口的显示器。请用 ./play 启动游戏，它会提供一个虚拟屏幕。")
                : new(
                    $"The display \"{wayland}\" is only for Wayland. "
                    + "Switch on Xwayland in your desktop's settings and start the game again.",
                    $"显示器“{wayland}”只支持 Wayland。请在桌面设置中启用 Xwayland，再重新启动游戏。");
        if (XOpenDisplay(null) is var display and not 0)
        {
            _ = XCloseDisplay(display);
            return null;
        }
        return new($"The display \"{name}\" does not answer. Start the game in a terminal of the desktop on which you want to play.",
            $"显示器“{name}”没有应答。请在要玩游戏的桌面上打开终端，再启动游戏。");
    }

    /// <summary>Opens the window. If the display offers no usable OpenGL, this prints a message and ends the program.</summary>
    public static void OpenWindow(int width, int height, string title)
    {
        Raylib.SetTraceLogCallback(&OnGlfwError);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
    }

    /// <summary>
    /// Prints an error of the window library, and ends the game if it means that OpenGL is missing. The library itself would continue as if
    /// it had a window.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void OnGlfwError(int level, sbyte* text, sbyte* details)
    {
        var line = Logging.GetLogMessage((nint)text, (nint)details);
        Console.Error.WriteLine(line);
        if (!OpenGlErrors.Any(line.StartsWith))
            return;
        if (line.StartsWith(OldOpenGlError) && Variable("LIBGL_ALWAYS_SOFTWARE").Length == 0)
        {
            Console.Error.WriteLine(new StartupException(
                "The graphics card offers no OpenGL 3.3, so the game needs LIBGL_ALWAYS_SOFTWARE=1. ./play sets it and starts again.",
                "显卡不提供 OpenGL 3.3，因此游戏需要 LIBGL_ALWAYS_SOFTWARE=1。./play 会设置它并重新启动。").Message);
            Environment.Exit(NeedsSoftwareRendering);
        }
        var name = Variable("DISPLAY");
        Console.Error.WriteLine(new StartupException(
            $"The display \"{name}\" offers no OpenGL 3.3, which the game needs. Start it on the screen of the machine itself.",
            $"显示器“{name}”不提供游戏所需的 OpenGL 3.3。请在本机的屏幕上启动游戏。").Message);
        Environment.Exit(1);
    }

    private static string Variable(string name) => Environment.GetEnvironmentVariable(name) ?? "";

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);
}
