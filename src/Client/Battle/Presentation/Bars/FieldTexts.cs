using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Keeps apart what is written over the soldiers, so that all of it can be read: a text that would lie over an older one stands above it.
/// They are laid out anew in each frame, since soldiers and the camera move.
/// </summary>
internal sealed class FieldTexts
{
    /// <summary>The share of the way to its new place that a text goes in a second, were it to keep its speed.</summary>
    private const float Pace = 12f;

    private static readonly PerGame<FieldTexts> OfGame = new(() => new FieldTexts());

    private readonly List<FieldText> shown = new(32);
    private readonly List<(Vector2 Low, Vector2 High)> taken = new(32);
    private long arrangedIn;

    public static FieldTexts Shown => OfGame.Value;

    /// <summary>One that is shown again counts as new.</summary>
    public void Add(FieldText text)
    {
        shown.Remove(text);
        shown.Add(text);
        text.Begin();
    }

    public void Remove(FieldText text) => shown.Remove(text);

    /// <summary>Whoever has texts calls it in each frame; the first call does it for all.</summary>
    public void Arrange()
    {
        if (arrangedIn == Time.Frames || shown.Count == 0 || Camera.Main is not { } camera)
            return;
        arrangedIn = Time.Frames;
        shown.RemoveAll(static text => !text.IsShown);
        taken.Clear();
        var (view, share) = (new ScreenView(camera), 1f - MathF.Exp(-Pace * Time.RealDelta));
        foreach (var text in shown)
        {
            if (!text.IsBefore(view))
                continue;
            var (low, high, pixels) = text.Measure(view);
            var raise = RoomAbove(low, high);
            taken.Add((low - new Vector2(0f, raise), high - new Vector2(0f, raise)));
            text.Lift(text.Raise is { } before ? float.Lerp(before, raise / pixels, share) : raise / pixels);
        }
    }

    /// <summary>How many pixels a text must go up until it lies over none of those that have their place.</summary>
    private float RoomAbove(Vector2 low, Vector2 high)
    {
        var raise = 0f;
        for (var i = 0; i < taken.Count; i++)
        {
            var other = taken[i];
            // It only ever goes up, or a rounding would let it start over for good.
            var upTo = high.Y - other.Low.Y;
            if (low.X >= other.High.X || high.X <= other.Low.X || low.Y - raise >= other.High.Y || !(upTo > raise))
                continue;
            raise = upTo;
            i = -1;
        }
        return raise;
    }
}
