/*
 * Collects reports in one array and answers queries from another, which only BeginFrame refills,
 * so reports between two frames don't change the current answers.
 */
namespace Engine;

/// <summary>State of keys or mouse buttons: which are held in this frame, and which were pressed or released in it.</summary>
internal sealed class ButtonStates(int count)
{
    private readonly ButtonState[] now = new ButtonState[count];
    private readonly ButtonState[] next = new ButtonState[count];

    [Flags]
    private enum ButtonState : byte { None = 0, Held = 1, Pressed = 2, Released = 4 }

    public void Press(int button) => next[button] |= ButtonState.Held | ButtonState.Pressed;

    /// <summary>
    /// Pressed stays set, so a tap between two frames gives 2 | 4 = 6: pressed and released, but
    /// not held.
    /// </summary>
    public void Release(int button) => next[button] = (next[button] & ~ButtonState.Held) | ButtonState.Released;

    public bool IsHeld(int button) => (now[button] & ButtonState.Held) != 0;

    public bool WasPressed(int button) => (now[button] & ButtonState.Pressed) != 0;

    public bool WasReleased(int button) => (now[button] & ButtonState.Released) != 0;

    public void Reset()
    {
        Array.Clear(now);
        Array.Clear(next);
    }

    public void BeginFrame()
    {
        next.CopyTo(now, 0);
        // Only Held carries over; otherwise one press would count again in every later frame.
        for (var i = 0; i < next.Length; i++)
            next[i] &= ButtonState.Held;
    }
}
