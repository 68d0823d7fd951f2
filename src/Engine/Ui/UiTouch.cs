using System.Numerics;

namespace Engine;

/// <summary>A finger on the interface, from its landing until it lifts.</summary>
public sealed class UiTouch
{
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

    /// <summary>
    /// Lets only <paramref name="by"/> hear of the rest of it, as a list does that is being dragged: for all others it ends here,
    /// without a click.
    /// </summary>
    public void Claim(UiObject by)
    {
        if (hearers.Count == 1 && hearers[0] == by)
            return;
        var others = hearers.Where(h => h != by).ToArray();
        hearers.Clear();
        hearers.Add(by);
        IsClaimed = true;
        foreach (var other in others)
            other.OnTouchEnded(this);
    }

    internal bool IsClaimed { get; private set; }

    internal void Begin()
    {
        foreach (var hearer in hearers.ToArray())
            hearer.OnTouchBegan(this);
    }

    internal void MoveTo(Vector2 position)
    {
        Movement = position - Position;
        Position = position;
        if (Movement == Vector2.Zero)
            return;
        foreach (var hearer in hearers.ToArray())
            if (hearers.Contains(hearer))
                hearer.OnTouchMoved(this);
    }

    internal void End(UiObject? under)
    {
        Movement = Vector2.Zero;
        foreach (var hearer in hearers.ToArray())
            hearer.OnTouchEnded(this);
        if (IsClaimed || under is null)
            return;
        foreach (var hearer in hearers)
            if (IsOn(hearer, under) && hearer.Exists() && hearer.OnClicked(this))
                return;
    }

    private static bool IsOn(UiObject hearer, UiObject? under)
    {
        for (; under is not null; under = under.Parent)
            if (under == hearer)
                return true;
        return false;
    }
}
