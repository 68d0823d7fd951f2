using System.Numerics;

namespace Engine;

public abstract partial class UiObject
{
    /// <summary>Takes touches, for itself and all it holds; what does not lets them through to what lies below.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>
    /// A finger went down and up on it, or the mouse did. Only the innermost object that listens hears of a click.
    /// Setting it replaces what listened before.
    /// </summary>
    public Action<UiTouch>? Clicked { get; set; }

    /// <summary>A finger landed on it or on something inside it. All around hear of it too, the innermost first.</summary>
    public Action<UiTouch>? TouchBegan { get; set; }

    /// <summary>A finger that had landed on it moved, wherever it is now.</summary>
    public Action<UiTouch>? TouchMoved { get; set; }

    public Action<UiTouch>? TouchEnded { get; set; }

    protected internal virtual void OnTouchBegan(UiTouch touch) => TouchBegan.Call(touch, this);

    protected internal virtual void OnTouchMoved(UiTouch touch) => TouchMoved.Call(touch, this);

    protected internal virtual void OnTouchEnded(UiTouch touch) => TouchEnded.Call(touch, this);

    /// <summary>Says whether the click was meant for this object; if not, the one around it is asked.</summary>
    protected internal virtual bool OnClicked(UiTouch touch)
    {
        if (Clicked is null)
            return false;
        Clicked.Call(touch, this);
        return true;
    }

    /// <summary>The innermost object under a point, given in the parent's measure.</summary>
    internal UiObject? HitTest(Vector2 pointInParent)
    {
        if (!Visible || !Touchable)
            return null;
        var point = FromParent(pointInParent);
        return HitTestLocal(point, isInside: point.X >= 0f && point.Y >= 0f && point.X < width && point.Y < height);
    }

    private protected virtual UiObject? HitTestLocal(Vector2 point, bool isInside) => isInside ? this : null;
}
