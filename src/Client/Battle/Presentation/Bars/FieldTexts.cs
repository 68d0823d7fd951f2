using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Keeps apart what is written over the soldiers, so that all of it can be read: a text that would lie over an older one stands above it,
/// and speech bubbles come first. They are laid out anew in each frame, since soldiers and the camera move.
/// </summary>
public sealed class FieldTexts
{
    /// <summary>The share of the way to its new place that a text goes in a second, were it to keep its speed.</summary>
    private const float MoveRate = 12f;

    /// <summary>
    /// Units of its panel that it goes in a second at least. A number rises more slowly, so it keeps its distance to what stands still.
    /// </summary>
    private const float MinMoveSpeed = 600f;

    private static readonly PerGame<FieldTexts> PerGameInstance = new(() => new FieldTexts());

    private readonly List<UiObject> ofScreens = new(24);
    private readonly List<FloatingText> shown = new(32);
    private readonly List<(Vector2 Low, Vector2 High)> taken = new(64);
    private int raisedCount;
    private long arrangedIn, takenIn;

    private FieldTexts()
    {
    }

    internal static FieldTexts Active => PerGameInstance.Value;

    /// <summary>As long as this part of a screen is seen, what is written over soldiers and floors keeps clear of it.</summary>
    public static void KeepClearOf(UiObject part) => Active.ofScreens.Add(part);

    /// <summary>One that is shown again counts as new. What comes first takes its place before all others, which go around it.</summary>
    internal void Add(FloatingText text, bool comesFirst = false)
    {
        shown.Remove(text);
        shown.Insert(comesFirst ? 0 : shown.Count, text);
        text.Begin();
    }

    internal void Remove(FloatingText text) => shown.Remove(text);

    /// <summary>Whether a part of the screen covers some of this place, in pixels from the upper left.</summary>
    internal bool IsCovered(Vector2 low, Vector2 high)
    {
        if (takenIn != Time.Frames)
            CollectScreenParts();
        foreach (var part in taken)
            if (low.X < part.High.X && high.X > part.Low.X && low.Y < part.High.Y && high.Y > part.Low.Y)
                return true;
        return false;
    }

    /// <summary>Whoever has texts calls it in each frame; the first call does it for all.</summary>
    internal void Arrange()
    {
        if (arrangedIn == Time.Frames || shown.Count == 0 || Camera.Main is not { } camera)
            return;
        arrangedIn = Time.Frames;
        shown.RemoveAll(static text => !text.IsShown);
        CollectScreenParts();
        var projection = new ScreenProjection(camera);
        foreach (var text in shown)
        {
            if (!text.IsInFrontOfCamera(projection))
                continue;
            var (low, high, pixels) = text.Measure(camera, projection);
            var raise = OffsetAboveTaken(low, high) ?? -SpaceBelow(low, high);
            taken.Add((low - new Vector2(0f, raise), high - new Vector2(0f, raise)));
            text.Lift(text.RaisedBy is { } before ? Glide(before, raise / pixels) : raise / pixels);
        }
    }

    private static float Glide(float from, float to)
    {
        var way = MathF.Abs(to - from);
        var step = MathF.Max(way * (1f - MathF.Exp(-MoveRate * Time.RealDelta)), MinMoveSpeed * Time.RealDelta);
        return step < way ? from + MathF.CopySign(step, to - from) : to;
    }

    private void CollectScreenParts()
    {
        taken.Clear();
        (raisedCount, takenIn) = (0, Time.Frames);
        ofScreens.RemoveAll(static part => !part.Exists());
        foreach (var part in ofScreens)
        {
            if (part.Alpha <= 0f || !FloatingText.IsVisible(part))
                continue;
            var (low, high) = ScreenArea.Of(part);
            var isUpper = low.Y + high.Y < Screen.Height;
            taken.Insert(isUpper ? raisedCount++ : taken.Count, (low, high));
        }
    }

    /// <summary>
    /// How many pixels a text must go up until it lies over none of those that have their place. Null when it would come to the screen's
    /// upper edge: there it goes down.
    /// </summary>
    private float? OffsetAboveTaken(Vector2 low, Vector2 high)
    {
        var raise = 0f;
        for (var i = 0; i < taken.Count; i++)
        {
            var other = taken[i];
            // It only ever goes on, or a rounding would let it start over for good.
            var upTo = high.Y - other.Low.Y;
            if (low.X >= other.High.X || high.X <= other.Low.X || low.Y - raise >= other.High.Y || !(upTo > raise))
                continue;
            if (i < raisedCount)
                return null;
            raise = upTo;
            i = -1;
        }
        return raise;
    }

    private float SpaceBelow(Vector2 low, Vector2 high)
    {
        var sink = 0f;
        for (var i = 0; i < taken.Count; i++)
        {
            var other = taken[i];
            var downTo = other.High.Y - low.Y;
            if (low.X >= other.High.X || high.X <= other.Low.X || high.Y + sink <= other.Low.Y || !(downTo > sink))
                continue;
            sink = downTo;
            i = -1;
        }
        return sink;
    }
}
