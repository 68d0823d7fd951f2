using System.Numerics;

namespace Engine;

public enum TouchPhase { Began, Moved, Held, Ended }

/// <summary>
/// A finger on the screen. The mouse with its left button held is finger 0. Position and movement since the last frame are in screen pixels
/// from the lower left, as for <see cref="Camera.ToScreen"/>.
/// </summary>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Movement, TouchPhase Phase)
{
    /// <summary>
    /// Whether this is one of the two simulated fingers by which the mouse wheel acts
    /// as a pinch gesture for zooming. They do not press buttons.
    /// </summary>
    public bool IsWheel => Finger >= Input.FirstWheelFinger;
}
