using System.Collections.ObjectModel;

namespace Engine;

/// <summary>Anything the interface shows. Positions run right and down from the upper left corner of the parent.</summary>
public abstract partial class UiObject : EngineObject
{
    private int order;

    public string Name { get; set; } = "";

    /// <summary>The component that holds it; null while it is not shown anywhere.</summary>
    public UiComponent? Parent { get; internal set; }

    /// <summary>Only components hold other objects.</summary>
    public virtual IReadOnlyList<UiObject> Children => ReadOnlyCollection<UiObject>.Empty;

    /// <summary>The address "ui://package/item" it was made from; empty for what was made by code or inside a component.</summary>
    public string Address { get; internal set; } = "";

    public bool Visible { get; set; } = true;

    /// <summary>0 unseen to 1; multiplies with that of the parents.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>Multiplies the colours of the object and of all it holds; the colour of a text or a shape.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Higher ones draw over their lower siblings, whatever came first.</summary>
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

    /// <summary>A number for the game's own use.</summary>
    public int Tag { get; set; }

    /// <summary>Anything the game wants to find again at this object.</summary>
    public object? Data { get; set; }

    /// <summary>The text shown; a component hands it to its child "title".</summary>
    public virtual string Text
    {
        get => "";
        set { }
    }

    /// <summary>The address of the picture shown; a component hands it to its child "icon".</summary>
    public virtual string Icon
    {
        get => "";
        set { }
    }

    /// <summary>Takes it out of its parent; it can be added again.</summary>
    public void Remove() => Parent?.Remove(this);

    /// <summary>Removes it for good, with all it holds; references to it then test as missing.</summary>
    public void Dispose()
    {
        if (IsDestroyed)
            return;
        Remove();
        IsDestroyed = true;
        OnDisposed();
    }

    protected virtual void OnDisposed() { }

    /// <summary>Adds what the object looks like; the brush stands at its upper left corner.</summary>
    protected internal virtual void OnDraw(UiDrawContext context) { }

    internal void Draw(UiDrawContext context)
    {
        if (!Visible || Alpha <= 0f)
            return;
        var before = context.Enter(LocalMatrix, Color with { A = Color.A * Alpha });
        OnDraw(context);
        context.Leave(before);
    }
}
