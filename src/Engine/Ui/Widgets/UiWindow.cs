namespace Engine;

/// <summary>A component that comes up over all others and goes away again. One window can be shown any number of times.</summary>
public class UiWindow : UiComponent
{
    private UiShape? modalBackdrop;

    public bool IsShowing => Parent is not null;

    /// <summary>Nothing else can be touched while it is shown, and what it covers is darkened.</summary>
    public bool IsModal { get; set; }

    /// <summary>What the window shows; it gets its size and name.</summary>
    public UiComponent? Content
    {
        get;
        set
        {
            field?.Remove();
            field = value;
            if (value is null)
                return;
            Name = value.Name;
            SetSize(value.Width, value.Height);
            Add(value);
            value.Fill();
        }
    }

    /// <summary>Called each time the window comes up.</summary>
    public Action? Shown { get; set; }

    /// <summary>Called each time it has gone.</summary>
    public Action? Hidden { get; set; }

    public void Show()
    {
        var root = Game.Current.Ui;
        if (IsModal)
        {
            modalBackdrop ??= new UiShape();
            (modalBackdrop.Color, modalBackdrop.Order) = (root.ModalColor, Order);
            root.Add(modalBackdrop);
            modalBackdrop.Fill();
        }
        root.Add(this);
        if (AnchorX == UiAnchor.Stretch)
            Fill();
        else if (AnchorX == UiAnchor.Centre)
            Centre();
        Shown.Call(this);
    }

    public void Hide()
    {
        if (!IsShowing)
            return;
        modalBackdrop?.Remove();
        Remove();
        Hidden.Call(this);
    }

    /// <summary>Hides the window for good.</summary>
    public void Close()
    {
        Hide();
        Dispose();
    }

    protected override void OnDisposed()
    {
        base.OnDisposed();
        modalBackdrop?.Dispose();
    }
}
