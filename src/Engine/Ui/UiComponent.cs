using System.Numerics;

namespace Engine;

/// <summary>
/// An interface object with children. Packages describe components. A game can register a derived class for a package item, see
/// <see cref="UiPackage.Extend"/>.
/// </summary>
public partial class UiComponent : UiObject
{
    private readonly List<UiObject> children = [];

    public override IReadOnlyList<UiObject> Children => children;

    /// <summary>Whether children are only visible inside this component. If false, they may extend beyond its edges.</summary>
    public bool Clips { get; set; }

    /// <summary>
    /// Whether the component receives touches on its whole area. If false, touches between its children pass through to what is behind it.
    /// </summary>
    public bool IsOpaque { get; set; }

    /// <summary>Controls the scrolling of the component's content; null if it cannot be scrolled.</summary>
    public UiScroller? Scroller { get; private protected set; }

    /// <summary>
    /// Whether the content can be scrolled vertically when it is higher than the component. Also sets <see cref="Clips"/>.
    /// </summary>
    public bool Scrolls
    {
        get => Scroller is not null;
        set
        {
            if (value == Scrolls)
                return;
            Scroller = value ? new UiScroller(this, sideways: false) : null;
            Clips = value;
        }
    }

    public override string Text
    {
        get => Child("title")?.Text ?? "";
        set => Child("title")?.Text = value;
    }

    public override string Icon
    {
        get => Child("icon")?.Icon ?? "";
        set => Child("icon")?.Icon = value;
    }

    /// <summary>
    /// Finds a child by name or by path "a/b"; null if there is none. Children of a <see cref="UiGroup"/> count as children of the
    /// component around it.
    /// </summary>
    public UiObject? Child(string path)
    {
        var slash = path.IndexOf('/');
        if (slash < 0)
            return DirectChild(path);
        return (DirectChild(path.AsSpan(0, slash)) as UiComponent)?.Child(path[(slash + 1)..]);
    }

    public T? Child<T>(string path) where T : UiObject => Child(path) as T;

    public UiObject Add(UiObject child) => Insert(child, children.Count);

    /// <summary>
    /// Inserts a child at an index, within the children of the same <see cref="UiObject.Order"/>. Later children are drawn on top.
    /// </summary>
    public UiObject Insert(UiObject child, int index)
    {
        for (UiObject? above = this; above is not null; above = above.Parent)
            if (above == child)
                throw new ArgumentException($"\"{child.Name}\" cannot be added to \"{Name}\", which is inside it.");
        child.Remove();
        child.Parent = this;
        InsertSorted(child, Math.Clamp(index, 0, children.Count));
        return child;
    }

    /// <summary>Index of a child; −1 if the object is not a child of this component.</summary>
    public int IndexOf(UiObject child) => children.IndexOf(child);

    public void Remove(UiObject child)
    {
        if (child.Parent != this)
            return;
        children.Remove(child);
        child.Parent = null;
    }

    public void RemoveAll(bool dispose = false)
    {
        foreach (var child in children.ToArray())
            if (dispose)
                child.Dispose();
            else
                Remove(child);
    }

    /// <summary>Runs once, when a package has created the component with all its children.</summary>
    protected internal virtual void OnBuilt() { }

    protected override void OnDisposed()
    {
        RemoveAll(dispose: true);
        // Breaks reference cycles between C# and Lua, which neither garbage collector can see: a script holds this component, and a child
        // holds a function of the script.
        foreach (var controller in controllers)
            controller.ClearPageValues();
    }

    protected override void OnResized(float byX, float byY)
    {
        foreach (var child in children)
            child.ApplyAnchors(byX, byY);
        portraitController?.SelectedIndex = Height > Width ? 1 : 0;
    }

    protected internal override void OnTouchMoved(UiTouch touch)
    {
        Scroller?.OnDrag(touch);
        base.OnTouchMoved(touch);
    }

    protected internal override void OnTouchEnded(UiTouch touch)
    {
        Scroller?.Release();
        base.OnTouchEnded(touch);
    }

    protected internal override void OnDraw(UiPainter painter)
    {
        UpdateContentSize();
        var before = painter.Clip;
        if (Clips)
            painter.ClipTo(Width, Height);
        for (var i = 0; i < children.Count; i++)
            children[i].Draw(painter);
        Scroller?.DrawScrollbar(painter);
        painter.Clip = before;
    }

    /// <summary>
    /// Recalculates the length of the scrollable content from the positions and sizes of the children.
    /// Lists also position their items here.
    /// </summary>
    private protected virtual void UpdateContentSize()
    {
        if (Scroller is null)
            return;
        Scroller.ContentLength = 0f;
        foreach (var child in children)
            Scroller.ContentLength = Math.Max(Scroller.ContentLength, child.Y + child.Height);
        Scroller.ClampPosition();
    }

    private protected override UiObject? HitTestLocal(Vector2 point, bool isInside)
    {
        if (Clips && !isInside)
            return null;
        for (var i = children.Count - 1; i >= 0; i--)
            if (children[i].HitTest(point) is { } found)
                return found;
        return IsOpaque && isInside ? this : null;
    }

    internal void Reorder(UiObject child)
    {
        children.Remove(child);
        InsertSorted(child, children.Count);
    }

    /// <summary>
    /// Inserts a child at the given index, or at the closest one that keeps the children sorted by <see cref="UiObject.Order"/>.
    /// </summary>
    private void InsertSorted(UiObject child, int index)
    {
        while (index > 0 && children[index - 1].Order > child.Order)
            index--;
        while (index < children.Count && children[index].Order < child.Order)
            index++;
        children.Insert(index, child);
    }

    private UiObject? DirectChild(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
        {
            if (name.SequenceEqual(child.Name))
                return child;
            if (child is UiGroup group && group.DirectChild(name) is { } inside)
                return inside;
        }
        return null;
    }
}
