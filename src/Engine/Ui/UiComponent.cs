using System.Numerics;

namespace Engine;

/// <summary>
/// An object that holds others. Packages describe components; a class derived from this one can be made for an item of a package,
/// see <see cref="UiPackage.Extend"/>.
/// </summary>
public partial class UiComponent : UiObject
{
    private readonly List<UiObject> children = [];

    public override IReadOnlyList<UiObject> Children => children;

    /// <summary>Shows of its children only what lies within its own rectangle.</summary>
    public bool Clips { get; set; }

    /// <summary>Takes the touches anywhere in its rectangle; otherwise only where a child is touched.</summary>
    public bool IsOpaque { get; set; }

    /// <summary>Set when its content can be scrolled.</summary>
    public UiScroll? Scroll { get; private protected set; }

    /// <summary>Lets its content be scrolled up and down when it is higher than the component.</summary>
    public bool Scrolls
    {
        get => Scroll is not null;
        set
        {
            if (value == Scrolls)
                return;
            Scroll = value ? new UiScroll(this, sideways: false) : null;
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
    /// A child by name or by path "a/b", null when there is none. What is in a group counts as a child of what is around it.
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

    /// <summary>Adds a child at a place among those of its order; the last is drawn over the others.</summary>
    public UiObject Insert(UiObject child, int index)
    {
        for (UiObject? above = this; above is not null; above = above.Parent)
            if (above == child)
                throw new ArgumentException($"\"{child.Name}\" cannot be put into \"{Name}\", which it holds.");
        child.Remove();
        child.Parent = this;
        Place(child, Math.Clamp(index, 0, children.Count));
        return child;
    }

    /// <summary>−1 when it is no child of this component.</summary>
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

    /// <summary>Runs once after a package has made the component with all its children.</summary>
    protected internal virtual void OnBuilt() { }

    protected override void OnDisposed()
    {
        RemoveAll(dispose: true);
        // A script that holds this, and whose function a child calls, would keep both: no collector sees the whole ring.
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
        Scroll?.OnDrag(touch);
        base.OnTouchMoved(touch);
    }

    protected internal override void OnTouchEnded(UiTouch touch)
    {
        Scroll?.Release();
        base.OnTouchEnded(touch);
    }

    protected internal override void OnDraw(UiDrawContext context)
    {
        UpdateContentSize();
        var before = context.Clip;
        if (Clips)
            context.ClipTo(Width, Height);
        for (var i = 0; i < children.Count; i++)
            children[i].Draw(context);
        Scroll?.DrawScrollbar(context);
        context.Clip = before;
    }

    /// <summary>Brings up to date what depends on the children: here how far they can be scrolled.</summary>
    private protected virtual void UpdateContentSize()
    {
        if (Scroll is null)
            return;
        Scroll.ContentLength = 0f;
        foreach (var child in children)
            Scroll.ContentLength = Math.Max(Scroll.ContentLength, child.Y + child.Height);
        Scroll.ClampPosition();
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
        Place(child, children.Count);
    }

    /// <summary>Puts a child behind all of a lower and before all of a higher order, and else where it is wanted.</summary>
    private void Place(UiObject child, int index)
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
