using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using unsafe Unpacker = delegate* unmanaged<nint, Desktop.ButtonEventLog.ButtonEvent*, nint, int>;

namespace Desktop;

/// <summary>
/// Every press and release of a mouse button, in order and with its place. The window library only keeps how the buttons stand, so it
/// misses a click that begins and ends between two frames, as a tap on a touchpad does. The X library lets its user look at each event
/// while it is unpacked; on other window systems the log stays empty.
/// </summary>
internal static unsafe partial class ButtonEventLog
{
    private const int ButtonPress = 4, ButtonRelease = 5;

    /// <summary>By their numbers from 1; the numbers after them are the wheel's.</summary>
    private static readonly MouseButton[] Buttons = [MouseButton.Left, MouseButton.Middle, MouseButton.Right];

    private static Unpacker unpackPress, unpackRelease;

    /// <summary>Places are in pixels from the window's upper left.</summary>
    public static ConcurrentQueue<(MouseButton Button, bool IsDown, Vector2 Place)> Entries { get; } = new();

    /// <summary>Listens to the window that was opened last, for as long as that is open.</summary>
    public static void Begin()
    {
        Entries.Clear();
        var display = OperatingSystem.IsLinux() && Environment.Is64BitProcess ? DisplayOfWindow() : 0;
        if (display == 0)
            return;
        unpackPress = SetEventHandler(display, ButtonPress, &UnpackPress);
        unpackRelease = SetEventHandler(display, ButtonRelease, &UnpackRelease);
    }

    [UnmanagedCallersOnly]
    private static int UnpackPress(nint display, ButtonEvent* click, nint packed) => Enqueue(unpackPress(display, click, packed), click);

    [UnmanagedCallersOnly]
    private static int UnpackRelease(nint display, ButtonEvent* click, nint packed) =>
        Enqueue(unpackRelease(display, click, packed), click);

    private static int Enqueue(int isWanted, ButtonEvent* clickEvent)
    {
        if (isWanted != 0 && clickEvent->Button >= 1 && clickEvent->Button <= Buttons.Length)
            Entries.Enqueue((Buttons[clickEvent->Button - 1], clickEvent->Type == ButtonPress, new Vector2(clickEvent->X, clickEvent->Y)));
        return isWanted;
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint DisplayOfWindow();

    /// <summary>Gives the one that was set before.</summary>
    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")]
    private static partial Unpacker SetEventHandler(nint display, int eventType, Unpacker unpacker);

    /// <summary>What is read of an XButtonEvent, as it lies in the memory of a 64-bit machine.</summary>
    [StructLayout(LayoutKind.Explicit)]
    internal struct ButtonEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(84)] public int Button;
    }
}
