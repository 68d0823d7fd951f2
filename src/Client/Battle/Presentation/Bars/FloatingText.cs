using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A number, a caption or a speech bubble above a soldier. The component that contains the text is raised to avoid overlaps.
/// </summary>
internal sealed class FloatingText(WorldUiPanel panel, UiObject content)
{
    /// <summary>Free space that is kept around a text, as a fraction of its height.</summary>
    private const float Gap = 0.06f;

    private readonly UiObject holder = content.Parent!;
    private readonly float restingX = content.Parent!.X;

    /// <summary>Whether the text must not cover the icons of the troops. True for the names of skills.</summary>
    public bool AvoidsIcons { get; init; }

    public bool IsShown => panel.Exists() && panel.Owner.ActiveInScene && IsVisible(content);

    /// <summary>Current offset to the right and upwards in panel units. It shrinks with a text whose transition makes it smaller.</summary>
    public Vector2 Offset
    {
        get
        {
            var around = holder.Parent!;
            return (around.ToRoot(new Vector2(holder.X, holder.Y)) - around.ToRoot(new Vector2(restingX, 0f))) * new Vector2(1f, -1f);
        }
    }

    /// <summary>Whether the text is not displayed, because it has no free position.</summary>
    public bool IsLeftOut
    {
        get;
        set
        {
            field = value;
            holder.Alpha = value ? 0f : 1f;
        }
    }

    /// <summary>Whether the part and all its parents are visible. True for null.</summary>
    public static bool IsVisible(UiObject? part)
    {
        for (; part is not null; part = part.Parent)
            if (!part.Visible)
                return false;
        return true;
    }

    /// <summary>Moves the text back to its original position, from which the next layout places it.</summary>
    public void ResetOffset() => SetOffset(Vector2.Zero);

    public bool IsInFrontOfCamera(in ScreenProjection projection) => projection.ToScreen(panel.Owner.Position).Z > 0f;

    /// <summary>
    /// Turns the text to the camera. Returns the upper left and lower right corner that it would have without
    /// its offset, in pixels from the upper left of the window, and the number of pixels per panel unit.
    /// </summary>
    public (Vector2 Low, Vector2 High, float Pixels) Measure(Camera camera, in ScreenProjection projection)
    {
        panel.FaceCamera(camera);
        var toScreen = panel.ToScreen(projection);
        var room = new Vector2(content.Width, content.Height);
        var (middle, half) = (room / 2f, content is UiText text ? HalfOf(text) : room / 2f);
        var back = Offset * new Vector2(-1f, 1f);
        return (At(middle - half), At(middle + half), MathF.Max(toScreen.M22, 1e-4f));

        Vector2 At(Vector2 point) => Vector2.Transform(content.ToRoot(point) + back, toScreen);
    }

    /// <summary>Places the text at this offset from its original position: to the right and upwards, in panel units.</summary>
    public void SetOffset(Vector2 offset)
    {
        var around = holder.Parent!;
        var scale = around.ToRoot(Vector2.One) - around.ToRoot(Vector2.Zero);
        (holder.X, holder.Y) = (restingX + offset.X / scale.X, -offset.Y / scale.Y);
    }

    private static Vector2 HalfOf(UiText text) => new Vector2(text.TextWidth, text.TextHeight) / 2f + new Vector2(text.TextHeight * Gap);
}
