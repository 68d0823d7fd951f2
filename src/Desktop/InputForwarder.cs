using System.Numerics;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Forwards mouse, wheel, touch and keyboard input since the last frame to the game.</summary>
internal sealed class InputForwarder
{
    private static readonly (Key Game, KeyboardKey Window)[] Keys =
        [.. Enum.GetValues<Key>().Select(key => (key, Enum.Parse<KeyboardKey>(key == Key.KeypadEnter ? "KpEnter" : key.ToString())))];

    private static readonly (MouseButton Game, Raylib_cs.MouseButton Window)[] Buttons =
        [.. Enum.GetValues<MouseButton>().Select(button => (button, Enum.Parse<Raylib_cs.MouseButton>(button.ToString())))];

    private readonly HashSet<MouseButton> heldButtons = [];
    private readonly List<Vector2> fingers = [];
    private readonly List<KeyboardKey> pressedKeys = [];

    public void Report()
    {
        ReportMouse();
        Input.TurnWheel(Raylib.GetMouseWheelMove());
        ReportKeys();
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            Input.Type(char.ConvertFromUtf32(letter));
        ReportFingers();
    }

    /// <summary>
    /// Forwards the mouse's position and buttons to the game, from the events in <see cref="MouseButtonEventQueue"/>. The queue misses some
    /// releases, as when the window loses the focus. These are taken from the window library's button state, which can lag a frame behind
    /// and is therefore only read while the queue is empty.
    /// </summary>
    private void ReportMouse()
    {
        if (MouseButtonEventQueue.Entries.IsEmpty)
        {
            Input.MovePointer(FromLowerLeft(Raylib.GetMousePosition()));
            foreach (var (button, window) in Buttons)
                ReportButton(button, Raylib.IsMouseButtonDown(window));
        }
        while (MouseButtonEventQueue.Entries.TryDequeue(out var click))
        {
            Input.MovePointer(FromLowerLeft(click.Position));
            ReportButton(click.Button, click.IsDown);
        }
    }

    private void ReportButton(MouseButton button, bool isDown)
    {
        if (isDown && heldButtons.Add(button))
            Input.Press(button);
        else if (!isDown && heldButtons.Remove(button))
            Input.Release(button);
    }

    /// <summary>
    /// Forwards pressed, repeated and released keys to the game. A key that was pressed and released within one slow frame appears only in
    /// the window's queue.
    /// </summary>
    private void ReportKeys()
    {
        pressedKeys.Clear();
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
            pressedKeys.Add((KeyboardKey)key);
        foreach (var (key, window) in Keys)
        {
            if (pressedKeys.Contains(window) || Raylib.IsKeyPressedRepeat(window))
                Input.Press(key);
            if (Raylib.IsKeyReleased(window) || (pressedKeys.Contains(window) && !Raylib.IsKeyDown(window)))
                Input.Release(key);
        }
    }

    /// <summary>Forwards all fingers but the first to the game as touches. The first already moves the mouse pointer.</summary>
    private void ReportFingers()
    {
        var others = Math.Max(0, Raylib.GetTouchPointCount() - 1);
        for (var i = 0; i < others; i++)
        {
            var position = FromLowerLeft(Raylib.GetTouchPosition(i + 1));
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
        for (; fingers.Count > others; fingers.RemoveAt(fingers.Count - 1))
            Input.Touch(fingers.Count, fingers[^1], TouchPhase.Ended);
    }

    private static Vector2 FromLowerLeft(Vector2 position) => new(position.X, Screen.Height - position.Y);
}
