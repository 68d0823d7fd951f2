using System.Numerics;

namespace Engine;

/// <summary>A finger on the interface, from its landing until it lifts.</summary>
public sealed class UiTouch
{
    /// <summary>How far a finger moves before it drags rather than clicks.</summary>
    internal const float DragStart = 12f;

    private readonly List<UiObject> hearers = [];

    internal UiTouch(int finger, Vector2 position, UiObject target)
    {
        (Finger, Position, Start, Target) = (finger, position, position, target);
        for (var hearer = target; hearer is not null; hearer = hearer.Parent)
            hearers.Add(hearer);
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
    /// Lets only <paramref name="by"/> hear of the rest of it, as a list does that is being dragged: for all others it ends here,
    /// without a click.
    /// </summary>
    public void Claim(UiObject by)
    {
        var others = hearers.Where(h => h != by).ToArray();
        hearers.Clear();
        hearers.Add(by);
        IsClaimed = true;
        foreach (var other in others)
            other.OnTouchEnded(this);
    }

    internal void Begin() => Tell(static (hearer, touch) => hearer.OnTouchBegan(touch));

    internal void MoveTo(Vector2 position)
    {
        Movement = position - Position;
        Position = position;
        if (Movement != Vector2.Zero)
            Tell(static (hearer, touch) => hearer.OnTouchMoved(touch));
    }

    internal void End(UiObject? under)
    {
        Movement = Vector2.Zero;
        Tell(static (hearer, touch) => hearer.OnTouchEnded(touch));
        if (IsClaimed)
            return;
        foreach (var hearer in hearers)
            if (hearer.Exists() && IsOn(hearer, under) && hearer.OnClicked(this))
                return;
    }

    private static bool IsOn(UiObject hearer, UiObject? under)
    {
        while (under is not null && under != hearer)
            under = under.Parent;
        return under is not null;
    }

    /// <summary>Tells all that listen, unless one of those before them has claimed the touch or disposed of them.</summary>
    private void Tell(Action<UiObject, UiTouch> what)
    {
        foreach (var hearer in hearers.ToArray())
            if (hearer.Exists() && hearers.Contains(hearer))
                what(hearer, this);
    }
}
