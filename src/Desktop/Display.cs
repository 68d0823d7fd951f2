/*
 * Tests the X display by briefly connecting to it through Xlib, before any window is made. The
 * checks run from cheap to costly: platform, environment variables, connection, then the GLX
 * extension. The first that fails yields an exception with an English and a Chinese text, which is
 * returned and not thrown, so the caller decides what to do with it.
 */
using System.Runtime.InteropServices;
using Engine;

namespace Desktop;

/// <summary>The screen on which the window is to open. The window library does not survive one that it cannot use.</summary>
public static unsafe partial class Display
{
    private const string Library = "libX11.so.6";

    /// <summary>Why no window can open; null when one can.</summary>
    public static NoStartException? Refusal()
    {
        // This must come before the native calls, since the library is loaded at the first of them
        // and exists under this name only on Linux.
        if (!OperatingSystem.IsLinux())
            return null;
        var (name, wayland) = (Variable("DISPLAY"), Variable("WAYLAND_DISPLAY"));
        if (name.Length == 0)
            return wayland.Length == 0
                ? new("There is no display to open a window on. Start the game with ./play, which brings a virtual one.",
                    "没有可以打开窗口的显示器。请用 ./play 启动游戏，它会提供一个虚拟屏幕。")
                : new($"The display \"{wayland}\" is only for Wayland. Switch on Xwayland in your desktop's settings and start the game again.",
                    $"显示器“{wayland}”只支持 Wayland。请在桌面设置中启用 Xwayland，再重新启动游戏。");
        // Null makes Xlib read DISPLAY itself, the same variable as checked above; it returns 0
        // when it cannot connect.
        var display = XOpenDisplay(null);
        if (display == 0)
            return new($"The display \"{name}\" does not answer. Start the game in a terminal of the desktop on which you want to play.",
                $"显示器“{name}”没有应答。请在要玩游戏的桌面上打开终端，再启动游戏。");
        // Xlib writes three numbers through these pointers, but only the return value matters
        // here, so one variable takes them all.
        int ignored;
        var canDraw = XQueryExtension(display, "GLX", &ignored, &ignored, &ignored);
        _ = XCloseDisplay(display);
        return canDraw != 0
            ? null
            : new($"The display \"{name}\" has no OpenGL. Start the game on another one.", $"显示器“{name}”不支持 OpenGL。请换一个显示器启动游戏。");
    }

    /// <summary>
    /// Treats an unset variable like an empty one, so that callers need only test the length.
    /// </summary>
    private static string Variable(string name) => Environment.GetEnvironmentVariable(name) ?? "";

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, int* opcode, int* firstEvent, int* firstError);

    [LibraryImport(Library)]
    private static partial int XCloseDisplay(nint display);
}
