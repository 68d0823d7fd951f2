using System.Numerics;

namespace Engine;

/// <summary>Detects swipes across an object. A swipe prevents clicks on the objects below the finger.</summary>
public sealed class UiSwipe
{
    /// <summary>
    /// Starts to listen. This uses the object's <see cref="UiObject.TouchBegan"/>, <see cref="UiObject.TouchMoved"/> and <see
    /// cref="UiObject.TouchEnded"/>.
    /// </summary>
    public UiSwipe(UiObject on)
    {
        on.TouchBegan = touch => Notify(Began, touch);
        on.TouchMoved = touch =>
        {
            if (!touch.IsClaimed && Vector2.Distance(touch.Position, touch.Start) >= UiTouch.DragStart)
                touch.Claim(on);
            Notify(Moved, touch);
        };
        on.TouchEnded = touch => Notify(Ended, touch);
    }

    public Action<UiSwipe>? Began { get; set; }

    public Action<UiSwipe>? Moved { get; set; }

    public Action<UiSwipe>? Ended { get; set; }

    /// <summary>Position of the finger in root coordinates.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>Movement of the finger since the last call.</summary>
    public Vector2 Movement { get; private set; }

    private void Notify(Action<UiSwipe>? callback, UiTouch touch)
    {
        (Position, Movement) = (touch.Position, touch.Movement);
        callback?.Invoke(this);
    }
}
