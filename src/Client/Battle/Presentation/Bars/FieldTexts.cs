using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Prevents overlaps between the texts above soldiers: a text that would cover an older text is moved above it, and speech bubbles have
/// priority. The layout is updated in each frame, because soldiers and the camera move.
/// </summary>
public sealed class FieldTexts
{
    /// <summary>Rate at which a text above a soldier approaches its new position, per second.</summary>
    private const float MoveRate = 12f;

    /// <summary>
    /// Minimum speed of a text that changes its position, in panel units per second. It exceeds the speed of rising numbers, which
    /// therefore keep their distance from texts that stand still.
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

    /// <summary>Registers a part of a screen that the texts above soldiers and floors avoid while it is visible.</summary>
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
    /// Whether a screen part or another text covers some of this rectangle. The corners are in pixels from the upper left.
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
    /// Updates the layout of all texts. Each owner of a text calls this in every frame; only the first call has an effect.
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
    /// Returns the distance to the right, in pixels, that brings a text into the window. It is at most half the text's width, so a text
    /// leaves the window with its soldier.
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
    /// Returns the pixels by which a text must be raised to cover none of the texts placed before. Null if a part of the interface in the
    /// upper half of the screen is in the way: the text must be lowered then.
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

    /// <summary>Returns the pixels by which a text must be lowered to cover none of the texts placed before.</summary>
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
