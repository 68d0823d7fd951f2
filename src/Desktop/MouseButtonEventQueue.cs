using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using unsafe Unpacker = delegate* unmanaged<nint, Desktop.MouseButtonEventQueue.X11ButtonEvent*, nint, int>;

namespace Desktop;

/// <summary>
/// Queue of all mouse button events, with their positions. The window library only keeps the current state of each button, so it misses a
/// click that begins and ends between two frames, such as a tap on a touchpad. On X11 a hook on the event decoder sees every event; on
/// other window systems the queue stays empty.
/// </summary>
internal static unsafe partial class MouseButtonEventQueue
{
    private const int ButtonPress = 4, ButtonRelease = 5;

    /// <summary>The mouse buttons in the order of their X11 numbers, which start at 1. Higher numbers are the wheel.</summary>
    private static readonly MouseButton[] Buttons = [MouseButton.Left, MouseButton.Middle, MouseButton.Right];

    private static Unpacker unpackPress, unpackRelease;

    /// <summary>
    /// Presses and releases of mouse buttons that the game has not read yet. Positions are in pixels from the window's upper left corner.
    /// </summary>
    public static ConcurrentQueue<(MouseButton Button, bool IsDown, Vector2 Position)> Entries { get; } = new();

    /// <summary>Starts to record the mouse button events of the window that was opened last. Does nothing without X11.</summary>
    public static void Attach()
    {
        Entries.Clear();
        var display = DisplayOfWindow();
        if (display == 0)
            return;
        unpackPress = SetEventHandler(display, ButtonPress, &UnpackPress);
        unpackRelease = SetEventHandler(display, ButtonRelease, &UnpackRelease);
    }

    [UnmanagedCallersOnly]
    private static int UnpackPress(nint display, X11ButtonEvent* buttonEvent, nint packed) =>
        Enqueue(unpackPress(display, buttonEvent, packed), buttonEvent);

    [UnmanagedCallersOnly]
    private static int UnpackRelease(nint display, X11ButtonEvent* buttonEvent, nint packed) =>
        Enqueue(unpackRelease(display, buttonEvent, packed), buttonEvent);

    private static int Enqueue(int isWanted, X11ButtonEvent* buttonEvent)
    {
        if (isWanted != 0 && buttonEvent->Button >= 1 && buttonEvent->Button <= Buttons.Length)
        {
            var position = new Vector2(buttonEvent->X, buttonEvent->Y);
            Entries.Enqueue((Buttons[buttonEvent->Button - 1], buttonEvent->Type == ButtonPress, position));
        }
        return isWanted;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint DisplayOfWindow();

    /// <summary>Replaces the function with which X11 decodes events of this type, and returns the previous one.</summary>
    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")]
    private static partial Unpacker SetEventHandler(nint display, int eventType, Unpacker unpacker);

    /// <summary>The fields of XButtonEvent that are read, at their offsets on 64-bit systems.</summary>
    [StructLayout(LayoutKind.Explicit)]
    internal struct X11ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }
}
