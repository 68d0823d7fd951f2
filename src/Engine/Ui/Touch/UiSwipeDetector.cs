using System.Numerics;

namespace Engine;

/// <summary>Detects swipes across an object. A swipe prevents clicks on the objects below the finger.</summary>
public sealed class UiSwipeDetector
{
    /// <summary>
    /// Starts to detect swipes on an interface object. This takes over the object's callbacks for touches that begin, move and end.
    /// </summary>
    public UiSwipeDetector(UiObject target)
    {
        target.TouchBegan = touch => Notify(Began, touch);
        target.TouchMoved = touch =>
        {
            if (!touch.IsClaimed && Vector2.Distance(touch.Position, touch.Start) >= UiTouch.DragStart)
                touch.Claim(target);
            Notify(Moved, touch);
        };
        target.TouchEnded = touch => Notify(Ended, touch);
    }

    public Action<UiSwipeDetector>? Began { get; set; }

    public Action<UiSwipeDetector>? Moved { get; set; }

    public Action<UiSwipeDetector>? Ended { get; set; }

    /// <summary>Current position of the finger, in coordinates of the interface's root.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Movement of the finger since the previous callback, in coordinates of the interface's root.</summary>
    public Vector2 Movement { get; private set; }

    private void Notify(Action<UiSwipeDetector>? callback, UiTouch touch)
    {
        (Position, Movement) = (touch.Position, touch.Movement);
        callback?.Invoke(this);
    }
}
