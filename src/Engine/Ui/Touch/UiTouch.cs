using System.Numerics;

namespace Engine;

/// <summary>A finger on the interface, from its landing until it lifts.</summary>
public sealed class UiTouch
{
    /// <summary>How far a finger moves before it drags rather than clicks.</summary>
    internal const float DragStart = 12f;

    private readonly List<UiObject> listeners = [];

    internal UiTouch(int finger, Vector2 position, UiObject target)
    {
        (Finger, Position, Start, Target) = (finger, position, position, target);
        for (var hearer = target; hearer is not null; hearer = hearer.Parent)
            listeners.Add(hearer);
    }

    public int Finger { get; }

    /// <summary>The innermost object it landed on.</summary>
    public UiObject Target { get; }

    /// <summary>In the measure of the interface root.</summary>
    public Vector2 Position { get; private set; }

    public Vector2 Start { get; }

    /// <summary>Since the last call.</summary>
    public Vector2 Movement { get; private set; }

    /// <summary>One object keeps it to itself, so that it is no click.</summary>
    internal bool IsClaimed { get; private set; }

    /// <summary>
    /// Lets only <paramref name="owner"/> hear of the rest of it, as a list does that is being dragged: for all others it ends here,
    /// without a click.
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

    internal void Begin() => NotifyListeners(static (hearer, touch) => hearer.OnTouchBegan(touch));

    internal void MoveTo(Vector2 position)
    {
        Movement = position - Position;
        Position = position;
        if (Movement != Vector2.Zero)
            NotifyListeners(static (hearer, touch) => hearer.OnTouchMoved(touch));
    }

    internal void End(UiObject? target)
    {
        Movement = Vector2.Zero;
        NotifyListeners(static (hearer, touch) => hearer.OnTouchEnded(touch));
        if (IsClaimed)
            return;
        foreach (var hearer in listeners)
            if (hearer.Exists() && IsOn(hearer, target) && hearer.OnClicked(this))
                return;
    }

    private static bool IsOn(UiObject listener, UiObject? target)
    {
        while (target is not null && target != listener)
            target = target.Parent;
        return target is not null;
    }

    /// <summary>Tells all that listen, unless one of those before them has claimed the touch or disposed of them.</summary>
    private void NotifyListeners(Action<UiObject, UiTouch> notify)
    {
        foreach (var hearer in listeners.ToArray())
            if (hearer.Exists() && listeners.Contains(hearer))
                notify(hearer, this);
    }
}
