using System.Collections.ObjectModel;

namespace Engine;

/// <summary>Base of all interface objects. Positions are relative to the upper left corner of the parent, with y down.</summary>
public abstract partial class UiObject : EngineObject
{
    private int order;

    public string Name { get; set; } = "";

    /// <summary>The component that contains the object; null if it has none.</summary>
    public UiComponent? Parent { get; internal set; }

    /// <summary>The objects that this one contains, from back to front. Only components can have any.</summary>
    public virtual IReadOnlyList<UiObject> Children => ReadOnlyCollection<UiObject>.Empty;

    /// <summary>
    /// Address "ui://package/item" of the package item from which the object was created.
    /// Empty if it was created by code or as part of a component.
    /// </summary>
    public string Address { get; internal set; } = "";

    public bool Visible { get; set; } = true;

    /// <summary>Opacity from 0 to 1, multiplied with that of the parents.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>
    /// For texts and shapes the colour in which they are drawn. For all other objects a tint: the colours of the object and its children
    /// are multiplied with it.
    /// </summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Objects with a higher order are drawn on top of siblings with a lower one.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value)
                return;
            order = value;
            Parent?.Reorder(this);
        }
    }

    /// <summary>A number that the game can use freely.</summary>
    public int Tag { get; set; }

    /// <summary>An object that the game can attach freely.</summary>
    public object? Data { get; set; }

    /// <summary>The displayed text. For a component it is that of its child "title".</summary>
    public virtual string Text
    {
        get => "";
        set { }
    }

    /// <summary>Address of the displayed image. For a component it is that of its child "icon".</summary>
    public virtual string Icon
    {
        get => "";
        set { }
    }

    /// <summary>Removes the object from its parent. It can be added again.</summary>
    public void Remove() => Parent?.Remove(this);

    /// <summary>
    /// Destroys the object and its children. <see cref="EngineObjectExtensions.Exists"/> returns false for them from now on.
    /// </summary>
    public void Dispose()
    {
        if (IsDestroyed)
            return;
        Remove();
        IsDestroyed = true;
        OnDisposed();
    }

    protected virtual void OnDisposed() { }

    /// <summary>Draws the object. Coordinates are relative to its upper left corner.</summary>
    protected internal virtual void OnDraw(UiPainter painter) { }

    internal void Draw(UiPainter painter)
    {
        if (!Visible || Alpha <= 0f)
            return;
        var before = painter.Enter(LocalMatrix, Color with { A = Color.A * Alpha });
        OnDraw(painter);
        painter.Leave(before);
    }
}
