using System.Numerics;

namespace Engine;

/// <summary>Listens for a finger that is drawn across an object. What the finger landed on there is not clicked then.</summary>
public sealed class UiSwipe
{
    /// <summary>Starts to listen; <see cref="UiObject.TouchBegan"/> and its companions of the object are taken for it.</summary>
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

    /// <summary>Where the finger is, in the measure of the interface root.</summary>
    public Vector2 Position { get; private set; }

    /// <summary>How far it came since the last call.</summary>
    public Vector2 Movement { get; private set; }

    private void Notify(Action<UiSwipe>? callback, UiTouch touch)
    {
        (Position, Movement) = (touch.Position, touch.Movement);
        callback?.Invoke(this);
    }
}
