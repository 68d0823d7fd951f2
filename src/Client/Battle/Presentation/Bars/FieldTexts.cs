using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Prevents overlaps between the texts above soldiers: a text that would cover an older one is moved to the nearest free position above or
/// below it, and left out while there is none. Speech bubbles have priority. The layout is updated in each frame, because soldiers and the
/// camera move.
/// </summary>
public sealed class FieldTexts
{
    /// <summary>Exponential rate at which a text returns to its usual position above the soldier, per second.</summary>
    private const float ReturnRate = 12f;

    /// <summary>Minimum speed at which a text returns to its usual position, in panel units per second.</summary>
    private const float MinReturnSpeed = 600f;

    private static readonly PerGame<FieldTexts> PerGameInstance = new(() => new FieldTexts());

    private readonly List<UiObject> screenParts = new(24);
    private readonly List<(WorldUiPanel Panel, UiObject Icon)> icons = new(24);
    private readonly List<FloatingText> activeTexts = new(32);
    private readonly List<(Vector2 Low, Vector2 High)> occupied = new(64), iconAreas = new(24);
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

    /// <summary>Registers the icon at a leader's health bar: while it is visible, the names of skills avoid it.</summary>
    internal void KeepNamesClearOf(WorldUiPanel panel, UiObject icon)
    {
        if (!icons.Contains((panel, icon)))
            icons.Add((panel, icon));
    }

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
        CollectIcons(camera, projection);
        foreach (var text in activeTexts)
            if (text.IsInFrontOfCamera(projection))
            {
                if (text.AvoidsIcons)
                    PlaceBesideIcons(text, camera, projection);
                else
                    Place(text, camera, projection);
            }
    }

    private void PlaceBesideIcons(FloatingText text, Camera camera, in ScreenProjection projection)
    {
        var first = occupied.Count;
        occupied.AddRange(iconAreas);
        Place(text, camera, projection);
        occupied.RemoveRange(first, iconAreas.Count);
    }

    /// <summary>
    /// Moves a text out of the way of all texts placed before, to the nearest free position. A text that covers none of them returns
    /// towards its usual position until it touches one.
    /// </summary>
    private void Place(FloatingText text, Camera camera, in ScreenProjection projection)
    {
        var (low, high, pixels) = text.Measure(camera, projection);
        var before = new Vector2(FindShift(low.X, high.X), -text.Offset.Y * pixels);
        (low, high) = (low + before, high + before);
        var (up, down) = (FindFree(low, high, isUpwards: true), FindFree(low, high, isUpwards: false));
        // A text that is partly outside the window may stay there.
        var (hasRoomAbove, hasRoomBelow) = (up == 0f || low.Y - up >= 0f, high.Y + down <= Screen.Height);
        text.IsLeftOut = !hasRoomAbove && !hasRoomBelow;
        if (text.IsLeftOut)
            return;
        var drop = up == 0f ? LimitToFree(low, high, ReturnStep(text.Offset.Y) * pixels)
            : hasRoomAbove && (up <= down || !hasRoomBelow) ? -up
            : down;
        occupied.Add((low + new Vector2(0f, drop), high + new Vector2(0f, drop)));
        text.SetOffset(new Vector2(before.X, -before.Y - drop) / pixels);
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

    /// <summary>Returns how far a text with this upwards offset returns downwards in one frame, if nothing is in the way.</summary>
    private static float ReturnStep(float offset)
    {
        var distance = MathF.Abs(offset);
        var step = MathF.Max(distance * (1f - MathF.Exp(-ReturnRate * Time.RealDelta)), MinReturnSpeed * Time.RealDelta);
        return MathF.CopySign(MathF.Min(step, distance), offset);
    }

    private void CollectScreenParts()
    {
        occupied.Clear();
        collectedFrame = Time.Frames;
        screenParts.RemoveAll(static part => !part.Exists());
        foreach (var part in screenParts)
            if (part.Alpha > 0f && FloatingText.IsVisible(part) && ScreenRect.Of(part) is var (low, high))
                occupied.Add((low, high));
    }

    private void CollectIcons(Camera camera, in ScreenProjection projection)
    {
        iconAreas.Clear();
        icons.RemoveAll(static icon => !icon.Panel.Exists());
        foreach (var (panel, icon) in icons)
        {
            if (!panel.Owner.ActiveInScene || !FloatingText.IsVisible(icon))
                continue;
            panel.FaceCamera(camera);
            var (low, high) = ScreenRect.Of(icon, panel.ToScreen(projection));
            iconAreas.Add((low, high));
        }
    }

    /// <summary>
    /// Returns how many pixels a text must be raised, or else lowered, to cover none of the texts placed before and no part of the
    /// interface.
    /// </summary>
    private float FindFree(Vector2 low, Vector2 high, bool isUpwards)
    {
        var distance = 0f;
        for (var i = 0; i < occupied.Count; i++)
        {
            var other = occupied[i];
            // The distances at which the text begins and ceases to cover the other one.
            var (begin, end) = isUpwards ? (low.Y - other.High.Y, high.Y - other.Low.Y) : (other.Low.Y - high.Y, other.High.Y - low.Y);
            // The distance may only grow. Otherwise a rounding error could restart the search forever.
            if (low.X >= other.High.X || high.X <= other.Low.X || !(distance > begin && distance < end))
                continue;
            distance = end;
            i = -1;
        }
        return distance;
    }

    /// <summary>Returns how many of these pixels a text can move down (or, if negative, up) before it touches another one.</summary>
    private float LimitToFree(Vector2 low, Vector2 high, float drop)
    {
        foreach (var other in occupied)
        {
            if (low.X >= other.High.X || high.X <= other.Low.X)
                continue;
            var isBelow = other.Low.Y + other.High.Y > low.Y + high.Y;
            if (isBelow && drop > 0f)
                drop = Math.Clamp(other.Low.Y - high.Y, 0f, drop);
            else if (!isBelow && drop < 0f)
                drop = Math.Clamp(other.High.Y - low.Y, drop, 0f);
        }
        return drop;
    }
}
