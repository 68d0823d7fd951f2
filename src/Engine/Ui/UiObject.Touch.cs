using System.Numerics;

namespace Engine;

public abstract partial class UiObject
{
    /// <summary>
    /// Whether the object and its children can be touched and clicked. If false, touches pass through to the objects behind.
    /// </summary>
    public bool Touchable { get; set; } = true;

    /// <summary>
    /// Called when the object is tapped or clicked. Only the innermost object with a callback is notified.
    /// Setting it replaces the previous callback.
    /// </summary>
    public Action<UiTouch>? Clicked { get; set; }

    /// <summary>
    /// Called when a finger goes down on the object or one of its children. The parents of the object are notified afterwards.
    /// </summary>
    public Action<UiTouch>? TouchBegan { get; set; }

    /// <summary>Called when a touch that began on the object moves, wherever it is now.</summary>
    public Action<UiTouch>? TouchMoved { get; set; }

    public Action<UiTouch>? TouchEnded { get; set; }

    protected internal virtual void OnTouchBegan(UiTouch touch) => TouchBegan.Call(touch, this);

    protected internal virtual void OnTouchMoved(UiTouch touch) => TouchMoved.Call(touch, this);

    protected internal virtual void OnTouchEnded(UiTouch touch) => TouchEnded.Call(touch, this);

    /// <summary>
    /// Handles a click on the object or one of its children. Returns true if it was handled; false passes it on to the parent.
    /// </summary>
    protected internal virtual bool OnClicked(UiTouch touch)
    {
        if (Clicked is null)
            return false;
        Clicked.Call(touch, this);
        return true;
    }

    /// <summary>
    /// Returns the innermost touchable object at a point, which is given in coordinates of this object's parent. Null if there is none.
    /// </summary>
    internal UiObject? HitTest(Vector2 pointInParent)
    {
        if (!Visible || !Touchable)
            return null;
        var point = FromParent(pointInParent);
        return HitTestLocal(point, isInside: point.X >= 0f && point.Y >= 0f && point.X < width && point.Y < height);
    }

    private protected virtual UiObject? HitTestLocal(Vector2 point, bool isInside) => isInside ? this : null;
}
