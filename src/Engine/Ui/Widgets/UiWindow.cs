namespace Engine;

/// <summary>A window that is shown on top of other components. It can be shown and hidden any number of times.</summary>
public class UiWindow : UiComponent
{
    private UiRoundedRect? modalBackdrop;

    public bool IsShowing => Parent is not null;

    /// <summary>Whether the window blocks all input to what is behind it, which is darkened.</summary>
    public bool IsModal { get; set; }

    /// <summary>The content of the window, which determines its size and name.</summary>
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

    /// <summary>Called each time the window is shown.</summary>
    public Action? Shown { get; set; }

    /// <summary>Called each time the window is hidden.</summary>
    public Action? Hidden { get; set; }

    public void Show()
    {
        var root = Game.Current.Ui;
        if (IsModal)
        {
            modalBackdrop ??= new UiRoundedRect();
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

    /// <summary>Hides the window and destroys it.</summary>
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
