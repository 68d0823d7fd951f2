namespace Engine;

/// <summary>Shows a value by the width of its child "bar", which the package draws as it looks when it is full.</summary>
public sealed class UiProgressBar : UiComponent
{
    private UiObject? bar;
    private float margin;
    private double value;
    private Tween? movement;

    /// <summary>Setting it ends the bar's movement.</summary>
    public double Value
    {
        get => value;
        set
        {
            movement?.Kill();
            Show(value);
        }
    }

    public double Max
    {
        get;
        set
        {
            field = value;
            Show(this.value);
        }
    } = 100;

    /// <summary>Moves the bar to a value over so many seconds.</summary>
    public Tween AnimateTo(double value, float seconds)
    {
        movement?.Kill();
        return movement = Game.Current.Tweens
            .Start((float)this.value, (float)value, seconds, v => Show(v)).SetTarget(this).SetEase(Ease.Linear).InRealTime();
    }

    protected internal override void OnBuilt()
    {
        bar = Child("bar");
        if (bar is null)
            return;
        margin = Width - bar.Width;
        bar.AnchorX = UiAnchor.Start;
        Show(value);
    }

    protected override void OnResized(float byX, float byY)
    {
        base.OnResized(byX, byY);
        Show(value);
    }

    private void Show(double shown)
    {
        value = shown;
        if (bar is null)
            return;
        var part = Max > 0 ? Math.Clamp((float)(value / Max), 0f, 1f) : 0f;
        bar.Width = (Width - margin) * part;
        bar.Visible = part > 0f;
    }
}
