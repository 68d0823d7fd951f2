using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Held, Ended }

/// <summary>
/// A finger on the screen; the mouse with its left button down is finger 0. Position and movement since the last frame are in
/// screen pixels from the lower left, like everything a camera answers.
/// </summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Movement, TouchPhase Phase)
{
    /// <summary>
    /// One of the two fingers that the mouse wheel feigns, so that it zooms whatever a pinch zooms. They press no button.
    /// </summary>
    public bool IsWheel => Finger >= Input.FirstWheelFinger;
}
