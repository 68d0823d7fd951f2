using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Prevents overlaps between the texts above soldiers: a text that would cover an older text is moved above it, and speech bubbles have
/// priority. The layout is updated in each frame, because soldiers and the camera move.
/// </summary>
public sealed class FieldTexts
{
    /// <summary>Exponential rate at which a text above a soldier approaches its new position, per second.</summary>
    private const float MoveRate = 12f;

    /// <summary>
    /// Minimum speed of a text that moves to a new position, in panel units per second. Damage numbers rise more slowly, and therefore keep
    /// their distance from texts that stand still.
    /// </summary>
    private const float MinMoveSpeed = 600f;

    private static readonly PerGame<FieldTexts> PerGameInstance = new(() => new FieldTexts());

    private readonly List<UiObject> screenParts = new(24);
    private readonly List<FloatingText> activeTexts = new(32);
    private readonly List<(Vector2 Low, Vector2 High)> occupied = new(64);
    private int upperPartCount;
    private long arrangedFrame, collectedFrame;

    private FieldTexts()
    {
    }

    internal static FieldTexts Active => PerGameInstance.Value;

    /// <summary>
    /// Registers a part of a screen that texts in the scene must not cover while it is visible: those above soldiers avoid it, and the
    /// names of dungeon nodes disappear behind it.
    /// </summary>
    public static void KeepClearOf(UiObject part) => Active.screenParts.Add(part);

    /// <summary>
    /// Adds a text, or makes it the newest if it is shown again. With <paramref name="comesFirst"/> it is placed before all others, which
    /// then avoid it.
    /// </summary>
    internal void Add(FloatingText text, bool comesFirst = false)
    {
        activeTexts.Remove(text);
        activeTexts.Insert(comesFirst ? 0 : activeTexts.Count, text);
        text.ResetOffset();
    }

    internal void Remove(FloatingText text) => activeTexts.Remove(text);

    /// <summary>
    /// Whether a part of the screen or another text covers some of this rectangle, which is given in pixels from the upper left.
    /// </summary>
    internal bool IsCovered(Vector2 low, Vector2 high)
    {
        if (collectedFrame != Time.Frames)
            CollectScreenParts();
        foreach (var part in occupied)
            if (low.X < part.High.X && high.X > part.Low.X && low.Y < part.High.Y && high.Y > part.Low.Y)
                return true;
        return false;
    }

    /// <summary>
    /// Positions all texts above soldiers so that they do not overlap. Each owner of a text calls this in every frame; only the first call
    /// has an effect.
    /// </summary>
    internal void Arrange()
    {
        if (arrangedFrame == Time.Frames || activeTexts.Count == 0 || Camera.Main is not { } camera)
            return;
        arrangedFrame = Time.Frames;
        activeTexts.RemoveAll(static text => !text.IsShown);
        CollectScreenParts();
        var projection = new ScreenProjection(camera);
        foreach (var text in activeTexts)
        {
            if (!text.IsInFrontOfCamera(projection))
                continue;
            var (low, high, pixels) = text.Measure(camera, projection);
            var shift = FindShift(low.X, high.X);
            (low.X, high.X) = (low.X + shift, high.X + shift);
            var raise = FindRaise(low, high) ?? -FindDrop(low, high);
            occupied.Add((low - new Vector2(0f, raise), high - new Vector2(0f, raise)));
            text.SetOffset(new Vector2(shift / pixels, text.Offset is { } before ? MoveTowards(before.Y, raise / pixels) : raise / pixels));
        }
    }

    /// <summary>
    /// Returns how many pixels a text must move to the right (or, if negative, to the left) to be inside the window. At most half the
    /// text's width, so a text leaves the window with its soldier.
    /// </summary>
    private static float FindShift(float left, float right)
    {
        var half = (right - left) / 2f;
        return Math.Clamp(MathF.Max(0f, -left) - MathF.Max(0f, right - Screen.Width), -half, half);
    }

    private static float MoveTowards(float from, float to)
    {
        var way = MathF.Abs(to - from);
        var step = MathF.Max(way * (1f - MathF.Exp(-MoveRate * Time.RealDelta)), MinMoveSpeed * Time.RealDelta);
        return step < way ? from + MathF.CopySign(step, to - from) : to;
    }

    private void CollectScreenParts()
    {
        occupied.Clear();
        (upperPartCount, collectedFrame) = (0, Time.Frames);
        screenParts.RemoveAll(static part => !part.Exists());
        foreach (var part in screenParts)
        {
            if (part.Alpha <= 0f || !FloatingText.IsVisible(part))
                continue;
            var (low, high) = ScreenRect.Of(part);
            var isUpper = low.Y + high.Y < Screen.Height;
            occupied.Insert(isUpper ? upperPartCount++ : occupied.Count, (low, high));
        }
    }

    /// <summary>
    /// Returns how many pixels a text must be raised to cover none of the texts placed before. Null if a part of the interface in the upper
    /// half of the screen is in the way: the text must be lowered then.
    /// </summary>
    private float? FindRaise(Vector2 low, Vector2 high)
    {
        var raise = 0f;
        for (var i = 0; i < occupied.Count; i++)
        {
            var other = occupied[i];
            // The offset may only grow. Otherwise a rounding error could restart the search forever.
            var upTo = high.Y - other.Low.Y;
            if (low.X >= other.High.X || high.X <= other.Low.X || low.Y - raise >= other.High.Y || !(upTo > raise))
                continue;
            if (i < upperPartCount)
                return null;
            raise = upTo;
            i = -1;
        }
        return raise;
    }

    /// <summary>Returns how many pixels a text must be lowered to cover no other text and no part of the interface.</summary>
    private float FindDrop(Vector2 low, Vector2 high)
    {
        var sink = 0f;
        for (var i = 0; i < occupied.Count; i++)
        {
            var other = occupied[i];
            var downTo = other.High.Y - low.Y;
            if (low.X >= other.High.X || high.X <= other.Low.X || high.Y + sink <= other.Low.Y || !(downTo > sink))
                continue;
            sink = downTo;
            i = -1;
        }
        return sink;
    }
}
