using System.Numerics;

namespace Engine;

/// <summary>Scrolls the content of a component by dragging, flinging, the mouse wheel or code.</summary>
public sealed class UiScroller : IUiAnimation
{
    private const float WheelStep = 120f;

    /// <summary>
    /// If the finger has rested for at least this many seconds before it is lifted, the content stops there instead of sliding on.
    /// </summary>
    private const float RestSeconds = 0.08f;

    /// <summary>
    /// How far the content slides on after the finger is lifted: the finger's speed multiplied by this number of seconds.
    /// </summary>
    private const float FlingSeconds = 0.25f;

    /// <summary>Weight of the latest frame, from 0 to 1, in the smoothed speed of the finger.</summary>
    private const float VelocitySmoothing = 0.6f;

    /// <summary>
    /// Speed of animated scrolling: in t seconds the content covers 1 − e^(−rate × t) of the remaining distance to its target.
    /// </summary>
    private const float ApproachRate = 12f;

    private readonly UiComponent view;
    private readonly bool sideways;
    private float position;
    private float velocity;
    private float movedAt;
    private float? goal;
    private bool isDragged;

    internal UiScroller(UiComponent view, bool sideways) => (this.view, this.sideways) = (view, sideways);

    /// <summary>Called when an animated scroll or a slide after a drag has come to rest.</summary>
    public Action? Ended { get; set; }

    /// <summary>Distance in interface units by which the content is scrolled; 0 shows its start. Setting it stops the movement.</summary>
    public float Position
    {
        get => position;
        set
        {
            position = Math.Clamp(value, 0f, MaxPosition);
            goal = null;
            velocity = 0f;
        }
    }

    /// <summary>Total length of the content in the direction in which it scrolls, including the part that is not visible.</summary>
    public float ContentLength { get; internal set; }

    /// <summary>
    /// If greater than 0, content that the player scrolls only comes to rest at
    /// multiples of this distance, usually the length of an item, or at its end.
    /// </summary>
    public float SnapLength { get; set; }

    internal Vector2 Offset => sideways ? new Vector2(position, 0f) : new Vector2(0f, position);

    private float ViewLength => sideways ? view.Width : view.Height;

    private float MaxPosition => Math.Max(0f, ContentLength - ViewLength);

    public void MoveTo(float newPosition, bool animated)
    {
        if (!animated)
        {
            Position = newPosition;
            return;
        }
        goal = Math.Clamp(newPosition, 0f, MaxPosition);
        Game.Current.Ui.Animate(this);
    }

    /// <summary>
    /// Moves the content back if it is scrolled beyond its end, for example because the view has grown.
    /// Does nothing while it is dragged or moving.
    /// </summary>
    internal void ClampPosition()
    {
        if (!isDragged && goal is null)
            position = Math.Clamp(position, 0f, MaxPosition);
    }

    internal void OnDrag(UiTouch touch)
    {
        var moved = touch.Position - touch.Start;
        var (along, across) = sideways ? (moved.X, moved.Y) : (moved.Y, moved.X);
        var isDrag = MathF.Abs(along) >= UiTouch.DragStart && MathF.Abs(along) >= MathF.Abs(across);
        if (!isDragged && (touch.IsClaimed || MaxPosition == 0f || !isDrag))
            return;
        if (!isDragged)
            touch.Claim(view);
        isDragged = true;
        goal = null;
        var step = -(sideways ? touch.Movement.X : touch.Movement.Y);
        var isBeyond = position < 0f || position > MaxPosition;
        position += isBeyond ? step / 2f : step;
        velocity = step / Math.Max(Time.RealDelta, 1e-3f) * VelocitySmoothing + velocity * (1f - VelocitySmoothing);
        movedAt = Time.RealNow;
    }

    internal void Release()
    {
        if (!isDragged)
            return;
        isDragged = false;
        var flung = Time.RealNow - movedAt < RestSeconds ? velocity * FlingSeconds : 0f;
        velocity = 0f;
        MoveToRest(position + flung);
    }

    /// <summary>
    /// Scrolls by a rotation of the mouse wheel in notches. Returns false if all content is visible, so that a component around this one
    /// can scroll instead.
    /// </summary>
    internal bool OnWheel(float notches)
    {
        if (MaxPosition == 0f)
            return false;
        MoveToRest((goal ?? position) - notches * Math.Max(WheelStep, SnapLength));
        return true;
    }

    /// <summary>Draws a thin bar at the edge that shows the position and size of the visible part.</summary>
    internal void DrawScrollbar(UiPainter painter)
    {
        const float Thickness = 6f, ShortestLength = 40f;
        if (MaxPosition <= 0f)
            return;
        var length = Math.Max(ShortestLength, ViewLength * ViewLength / ContentLength);
        var start = (ViewLength - length) * Math.Clamp(position / MaxPosition, 0f, 1f);
        var color = new Color(1f, 1f, 1f, 0.35f);
        if (sideways)
            painter.Rectangle(start, view.Height - Thickness, length, Thickness, color);
        else
            painter.Rectangle(view.Width - Thickness, start, Thickness, length, color);
    }

    /// <summary>Scrolls smoothly to a position or, if <see cref="SnapLength"/> is set, to the nearest multiple of it.</summary>
    private void MoveToRest(float newPosition) =>
        MoveTo(SnapLength > 0f ? MathF.Round(newPosition / SnapLength) * SnapLength : newPosition, animated: true);

    bool IUiAnimation.Advance(float seconds)
    {
        if (goal is not { } end)
            return false;
        position += (end - position) * (1f - MathF.Exp(-ApproachRate * seconds));
        if (MathF.Abs(end - position) > 0.5f)
            return true;
        (position, goal) = (end, null);
        Ended.Call(view);
        return goal is not null;
    }
}
