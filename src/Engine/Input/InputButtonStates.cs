/*
 * Buffers the button reports that Input passes on until BeginFrame copies them to the array behind
 * the queries.
 */
namespace Engine;

/// <summary>State of keys or mouse buttons: which are held in this frame, and which were pressed or released in it.</summary>
internal sealed class InputButtonStates(int count)
{
    private readonly InputButtonState[] now = new InputButtonState[count];
    private readonly InputButtonState[] next = new InputButtonState[count];

    [Flags]
    private enum InputButtonState : byte { None = 0, Held = 1, Pressed = 2, Released = 4 }

    /// <summary>
    /// Pressing a held button sets Pressed again, so a repeating key counts as pressed each time.
    /// </summary>
    public void Press(int button) => next[button] |= InputButtonState.Held | InputButtonState.Pressed;

    public void Release(int button) => next[button] = (next[button] & ~InputButtonState.Held) | InputButtonState.Released;

    public bool IsHeld(int button) => (now[button] & InputButtonState.Held) != 0;

    public bool WasPressed(int button) => (now[button] & InputButtonState.Pressed) != 0;

    public bool WasReleased(int button) => (now[button] & InputButtonState.Released) != 0;

    /// <summary>
    /// Clears both arrays, because a flag left in the second would reappear at the next BeginFrame.
    /// </summary>
    public void Reset()
    {
        Array.Clear(now);
        Array.Clear(next);
    }

    public void BeginFrame()
    {
        next.CopyTo(now, 0);
        // Runs after the copy, which still needs the one-frame flags: a new press is 3 in this
        // frame and 1 in the next.
        for (var i = 0; i < next.Length; i++)
            next[i] &= InputButtonState.Held;
    }
}
