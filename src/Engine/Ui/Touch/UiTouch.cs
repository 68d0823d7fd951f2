using System.Numerics;

namespace Engine;

/// <summary>A touch of the interface, from when the finger goes down until it lifts.</summary>
public sealed class UiTouch
{
    /// <summary>
    /// Distance in interface units that a finger must move before its touch counts as a drag. A touch with less movement is a click.
    /// </summary>
    public const float DragStart = 12f;

    private readonly List<UiObject> listeners = [];

    internal UiTouch(int finger, Vector2 position, UiObject target)
    {
        Finger = finger;
        Position = position;
        Start = position;
        Target = target;
        for (var listener = target; listener is not null; listener = listener.Parent)
            listeners.Add(listener);
    }

    public int Finger { get; }

    /// <summary>The innermost object on which the touch began.</summary>
    public UiObject Target { get; }

    /// <summary>Current position of the finger, in coordinates of the interface's root.</summary>
    public Vector2 Position { get; private set; }

    public Vector2 Start { get; }

    /// <summary>Movement of the finger since the previous callback, in coordinates of the interface's root.</summary>
    public Vector2 Movement { get; private set; }

    /// <summary>Whether one object has taken over the touch, for example to scroll. The touch then causes no click.</summary>
    internal bool IsClaimed { get; private set; }

    /// <summary>
    /// Lets one object take over the touch, as a list does when the player drags it. Only this object is notified from now on; for all
    /// others the touch ends now, without a click.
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
    /// Ends the touch because the finger was lifted, now above the object <paramref name="target"/>. Unless an object has claimed the
    /// touch, this clicks the innermost object on which it both began and ended, or the first of its parents that handles clicks.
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

    /// <summary>
    /// Calls a method for each object that receives this touch. Skips objects that were disposed of, or lost the touch to another one,
    /// during these calls.
    /// </summary>
    private void NotifyListeners(Action<UiObject, UiTouch> notify)
    {
        foreach (var listener in listeners.ToArray())
            if (listener.Exists() && listeners.Contains(listener))
                notify(listener, this);
    }
}
