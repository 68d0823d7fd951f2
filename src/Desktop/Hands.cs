/*
 * Polls raylib's input state and queues and passes the changes on to the engine's Input. Report is
 * meant to run once per frame: it moves the pointer, then reports buttons, wheel, keys, typed text
 * and extra fingers. Keys and buttons are translated by tables built from the enum names. Only the
 * finger positions carry over from one call to the next, to tell new, moved and lifted fingers
 * apart.
 */
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Reports to the game what mouse, wheel, fingers and keys did since the last frame.</summary>
internal sealed class Hands
{
    /// <summary>
    /// Pairs equal names of both enums, with KeypadEnter as the exception. A game key without a
    /// namesake makes Enum.Parse throw when the class is initialised.
    /// </summary>
    private static readonly (Key Game, KeyboardKey Window)[] Keys =
        [.. Enum.GetValues<Key>().Select(key => (key, Enum.Parse<KeyboardKey>(key == Key.KeypadEnter ? "KpEnter" : key.ToString())))];

    private static readonly (MouseButton Game, Raylib_cs.MouseButton Window)[] Buttons =
        [.. Enum.GetValues<MouseButton>().Select(button => (button, Enum.Parse<Raylib_cs.MouseButton>(button.ToString())))];

    private readonly List<Vector2> fingers = [];
    private readonly List<KeyboardKey> struck = [];

    public void Report()
    {
        // The pointer moves first, so that a press reported below happens at this frame's
        // position.
        Input.MovePointer(FromLowerLeft(Raylib.GetMousePosition()));
        foreach (var (button, window) in Buttons)
        {
            if (Raylib.IsMouseButtonPressed(window))
                Input.Press(button);
            if (Raylib.IsMouseButtonReleased(window))
                Input.Release(button);
        }
        Input.TurnWheel(Raylib.GetMouseWheelMove());
        ReportKeys();
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            Input.Type(char.ConvertFromUtf32(letter));
        ReportFingers();
    }

    /// <summary>A key that went down and up within one slow frame is only in the window's queue.</summary>
    private void ReportKeys()
    {
        struck.Clear();
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            struck.Add((KeyboardKey)key);
        foreach (var (key, window) in Keys)
        {
            if (struck.Contains(window) || Raylib.IsKeyPressedRepeat(window))
                Input.Press(key);
            // A key struck and already up again gets its press above and its release here, in the
            // same frame.
            if (Raylib.IsKeyReleased(window) || (struck.Contains(window) && !Raylib.IsKeyDown(window)))
                Input.Release(key);
        }
    }

    /// <summary>The first finger already moves the mouse; only those beside it are told here.</summary>
    private void ReportFingers()
    {
        // Without a touch the count less one would be -1, and the last loop would then index an
        // empty list.
        var others = Math.Max(0, Raylib.GetTouchPointCount() - 1);
        for (var i = 0; i < others; i++)
        {
            var position = FromLowerLeft(Raylib.GetTouchPosition(i + 1));
            // Entry i belongs to touch point i + 1. With three points, entries 0 and 1 are
            // reported as touches 1 and 2.
            if (i == fingers.Count)
            {
                fingers.Add(position);
                Input.Touch(i + 1, position, TouchPhase.Began);
            }
            else if (fingers[i] != position)
            {
                fingers[i] = position;
                Input.Touch(i + 1, position, TouchPhase.Moved);
            }
        }
        // Ends from the back, where the count equals the last finger's number.
        for (; fingers.Count > others; fingers.RemoveAt(fingers.Count - 1))
            Input.Touch(fingers.Count, fingers[^1], TouchPhase.Ended);
    }

    /// <summary>
    /// Raylib counts y downwards from the top: at a height of 720, 100 becomes 620.
    /// </summary>
    private static Vector2 FromLowerLeft(Vector2 position) => new(position.X, Screen.Height - position.Y);
}
