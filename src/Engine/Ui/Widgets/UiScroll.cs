using System.Numerics;

namespace Engine;

/// <summary>Lets a component's content be dragged, flung, wheeled and moved to a place.</summary>
public sealed class UiScroll : IUiAnimated
{
    private const float WheelStep = 120f;

    /// <summary>A finger that rested for so many seconds before it lifted does not fling.</summary>
    private const float RestSeconds = 0.08f;

    /// <summary>A fling carries the content as far as the finger would have gone in so many seconds.</summary>
    private const float FlingSeconds = 0.25f;

    /// <summary>The latest frame's share in the finger's speed; the rest is that of the frames before.</summary>
    private const float VelocitySmoothing = 0.6f;

    /// <summary>How briskly the content closes in on its goal, in a second.</summary>
    private const float ApproachRate = 12f;

    private readonly UiComponent view;
    private readonly bool sideways;
    private float position;
    private float velocity;
    private float movedAt;
    private float? goal;
    private bool isDragged;

    internal UiScroll(UiComponent view, bool sideways) => (this.view, this.sideways) = (view, sideways);

    /// <summary>Called when the content has come to rest after it moved.</summary>
    public Action? Ended { get; set; }

    /// <summary>How far the content is moved, 0 at its start.</summary>
    public float Position
    {
        get => position;
        set => (position, goal, velocity) = (Math.Clamp(value, 0f, MaxPosition), null, 0f);
    }

    /// <summary>Length of the content in the direction in which it moves.</summary>
    public float ContentLength { get; internal set; }

    /// <summary>If above 0 the content comes to rest only at multiples of it.</summary>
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

    /// <summary>Content at rest leaves no gap at its end, also when the view has grown.</summary>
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
        var rest = Math.Clamp(position + flung, 0f, MaxPosition);
        goal = SnapLength > 0f ? Math.Clamp(MathF.Round(rest / SnapLength) * SnapLength, 0f, MaxPosition) : rest;
        velocity = 0f;
        Game.Current.Ui.Animate(this);
    }

    /// <summary>Answers whether there was anything to move.</summary>
    internal bool OnWheel(float wheel)
    {
        if (MaxPosition == 0f)
            return false;
        MoveTo((goal ?? position) - wheel * Math.Max(WheelStep, SnapLength), animated: true);
        return true;
    }

    /// <summary>The thin mark at the edge that tells how much there is and where one stands.</summary>
    internal void DrawScrollbar(UiDrawContext context)
    {
        const float Thickness = 6f, ShortestLength = 40f;
        if (MaxPosition <= 0f)
            return;
        var length = Math.Max(ShortestLength, ViewLength * ViewLength / ContentLength);
        var start = (ViewLength - length) * Math.Clamp(position / MaxPosition, 0f, 1f);
        var color = new Color(1f, 1f, 1f, 0.35f);
        if (sideways)
            context.Rectangle(start, view.Height - Thickness, length, Thickness, color);
        else
            context.Rectangle(view.Width - Thickness, start, Thickness, length, color);
    }

    bool IUiAnimated.Advance(float seconds)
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
