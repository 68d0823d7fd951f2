namespace Engine;

/// <summary>
/// A button. If it has a controller "state" with any of the pages "up", "over", "down" and "disabled", that shows the state of the button.
/// </summary>
public class UiButton : UiComponent
{
    private bool isPressed;
    private bool isHovered;

    public UiButton() => IsOpaque = true;

    public bool Enabled
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>Whether the button permanently looks pressed, for example as the selected one of several tabs.</summary>
    public bool Selected
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    }

    /// <summary>Whether each click toggles <see cref="Selected"/>.</summary>
    public bool IsToggle { get; set; }

    protected internal override void OnTouchBegan(UiTouch touch)
    {
        SetPressed(true);
        base.OnTouchBegan(touch);
    }

    protected internal override void OnTouchEnded(UiTouch touch)
    {
        SetPressed(false);
        base.OnTouchEnded(touch);
    }

    protected internal override bool OnClicked(UiTouch touch)
    {
        if (!Enabled)
            return true;
        if (IsToggle)
            Selected = !Selected;
        Game.Current.Ui.ButtonClicked.Call(this, this);
        return base.OnClicked(touch);
    }

    internal void SetHovered(bool hovered)
    {
        isHovered = hovered;
        ShowState();
    }

    private void SetPressed(bool pressed)
    {
        isPressed = pressed;
        ShowState();
    }

    private void ShowState()
    {
        if (Controller("state") is not { } state)
            return;
        var page = !Enabled ? "disabled" : isPressed || Selected ? "down" : isHovered ? "over" : "up";
        state.SelectedIndex = Math.Max(0, state.IndexOf(page));
    }
}
