using System.Numerics;

namespace Engine;

/// <summary>A touch of the interface, from when the finger goes down until it lifts.</summary>
public sealed class UiTouch
{
    /// <summary>Minimum distance that a finger must move for a drag. Shorter touches are clicks.</summary>
    internal const float DragStart = 12f;

    private readonly List<UiObject> listeners = [];

    internal UiTouch(int finger, Vector2 position, UiObject target)
    {
        (Finger, Position, Start, Target) = (finger, position, position, target);
        for (var listener = target; listener is not null; listener = listener.Parent)
            listeners.Add(listener);
    }

    public int Finger { get; }

    /// <summary>The innermost object on which the touch began.</summary>
    public UiObject Target { get; }

    /// <summary>Position of the finger in root coordinates.</summary>
    public Vector2 Position { get; private set; }

    public Vector2 Start { get; }

    /// <summary>Movement of the finger since the previous callback, in root coordinates.</summary>
    public Vector2 Movement { get; private set; }

    /// <summary>Whether an object has claimed the touch, so that it causes no click.</summary>
    internal bool IsClaimed { get; private set; }

    /// <summary>
    /// Makes <paramref name="owner"/> the only listener for the rest of the touch, as a list does when it is dragged. For all others the
    /// touch ends now, without a click.
    /// </summary>
    public void Claim(UiObject owner)
    {
        var others = listeners.Where(h => h != owner).ToArray();
        listeners.Clear();
        listeners.Add(owner);
        IsClaimed = true;
        foreach (var other in others)
            other.OnTouchEnded(this);
    }

    internal void Begin() => NotifyListeners(static (listener, touch) => listener.OnTouchBegan(touch));

    internal void MoveTo(Vector2 position)
    {
        Movement = position - Position;
        Position = position;
        if (Movement != Vector2.Zero)
            NotifyListeners(static (listener, touch) => listener.OnTouchMoved(touch));
    }

    /// <summary>
    /// Ends the touch. <paramref name="target"/> is the object now below the finger; listeners around it are clicked, innermost first.
    /// </summary>
    internal void End(UiObject? target)
    {
        Movement = Vector2.Zero;
        NotifyListeners(static (listener, touch) => listener.OnTouchEnded(touch));
        if (IsClaimed)
            return;
        foreach (var listener in listeners)
            if (listener.Exists() && IsOn(listener, target) && listener.OnClicked(this))
                return;
    }

    private static bool IsOn(UiObject listener, UiObject? target)
    {
        while (target is not null && target != listener)
            target = target.Parent;
        return target is not null;
    }

    /// <summary>Notifies all listeners. Skips those that were removed by a claim, or disposed, during the loop.</summary>
    private void NotifyListeners(Action<UiObject, UiTouch> notify)
    {
        foreach (var listener in listeners.ToArray())
            if (listener.Exists() && listeners.Contains(listener))
                notify(listener, this);
    }
}
