using System.Numerics;

namespace Engine;

public abstract partial class UiObject
{
    /// <summary>Whether the object and its children receive touches. Otherwise these pass through to what is below.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>
    /// Called when the object is tapped or clicked. Only the innermost object with a callback is notified. Setting it replaces the previous
    /// callback.
    /// </summary>
    public Action<UiTouch>? Clicked { get; set; }

    /// <summary>
    /// Called when a touch begins on the object or inside it. The objects around it are notified as well, innermost first.
    /// </summary>
    public Action<UiTouch>? TouchBegan { get; set; }

    /// <summary>Called when a touch that began on the object moves, wherever it is now.</summary>
    public Action<UiTouch>? TouchMoved { get; set; }

    public Action<UiTouch>? TouchEnded { get; set; }

    protected internal virtual void OnTouchBegan(UiTouch touch) => TouchBegan.Call(touch, this);

    protected internal virtual void OnTouchMoved(UiTouch touch) => TouchMoved.Call(touch, this);

    protected internal virtual void OnTouchEnded(UiTouch touch) => TouchEnded.Call(touch, this);

    /// <summary>Handles a click. Returns false to pass it to the parent.</summary>
    protected internal virtual bool OnClicked(UiTouch touch)
    {
        if (Clicked is null)
            return false;
        Clicked.Call(touch, this);
        return true;
    }

    /// <summary>The innermost object at a point in the parent's coordinates; null if there is none.</summary>
    internal UiObject? HitTest(Vector2 pointInParent)
    {
        if (!Visible || !Touchable)
            return null;
        var point = FromParent(pointInParent);
        return HitTestLocal(point, isInside: point.X >= 0f && point.Y >= 0f && point.X < width && point.Y < height);
    }

    private protected virtual UiObject? HitTestLocal(Vector2 point, bool isInside) => isInside ? this : null;
}
