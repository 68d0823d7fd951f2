namespace Engine;

/// <summary>Keys or mouse buttons: which are held in this frame, which went down in it and which came up.</summary>
internal sealed class Buttons(int count)
{
    private readonly State[] now = new State[count];
    private readonly State[] next = new State[count];

    [Flags]
    private enum State : byte { None = 0, Held = 1, Pressed = 2, Released = 4 }

    public void Press(int button) => next[button] |= State.Held | State.Pressed;

    public void Release(int button) => next[button] = (next[button] & ~State.Held) | State.Released;

    public bool IsHeld(int button) => (now[button] & State.Held) != 0;

    public bool WasPressed(int button) => (now[button] & State.Pressed) != 0;

    public bool WasReleased(int button) => (now[button] & State.Released) != 0;

    public void Reset()
    {
        Array.Clear(now);
        Array.Clear(next);
    }

    public void BeginFrame()
    {
        next.CopyTo(now, 0);
        for (var i = 0; i < next.Length; i++)
            next[i] &= State.Held;
    }
}
