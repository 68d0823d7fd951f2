using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// A number, a caption or a speech bubble over a soldier. The component that holds its words is raised when they would lie over others.
/// </summary>
internal sealed class FloatingText(UiPanel panel, UiObject words)
{
    /// <summary>How much of a line stays free around it.</summary>
    private const float Gap = 0.06f;

    public bool IsShown => panel.Exists() && panel.Owner.ActiveInScene && IsVisible(words);

    /// <summary>How far it is raised, in the measure of the panel; nothing until it has its first place.</summary>
    public float? RaisedBy { get; private set; }

    /// <summary>Neither it nor anything around it is hidden.</summary>
    public static bool IsVisible(UiObject? part)
    {
        for (; part is not null; part = part.Parent)
            if (!part.Visible)
                return false;
        return true;
    }

    public void Begin()
    {
        Lift(0f);
        RaisedBy = null;
    }

    public bool IsInFrontOfCamera(in ScreenProjection projection) => projection.ToScreen(panel.Owner.Position).Z > 0f;

    /// <summary>Where it would be without being raised, in pixels from the upper left, and the pixels of one unit of the panel.</summary>
    public (Vector2 Low, Vector2 High, float Pixels) Measure(Camera camera, in ScreenProjection projection)
    {
        panel.FaceCamera(camera);
        var toScreen = panel.ToScreen(projection);
        var room = new Vector2(words.Width, words.Height);
        var (middle, half) = (room / 2f, words is UiText text ? HalfOf(text) : room / 2f);
        var down = new Vector2(0f, RaisedBy ?? 0f);
        return (At(middle - half), At(middle + half), MathF.Max(toScreen.M22, 1e-4f));

        Vector2 At(Vector2 point) => Vector2.Transform(words.ToRoot(point) + down, toScreen);
    }

    public void Lift(float raise)
    {
        RaisedBy = raise;
        var holder = words.Parent!;
        var around = holder.Parent!;
        holder.Y = -raise / (around.ToRoot(Vector2.UnitY) - around.ToRoot(Vector2.Zero)).Y;
    }

    private static Vector2 HalfOf(UiText text) => new Vector2(text.TextWidth, text.TextHeight) / 2f + new Vector2(text.TextHeight * Gap);
}
