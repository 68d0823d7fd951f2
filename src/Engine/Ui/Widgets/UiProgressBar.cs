namespace Engine;

/// <summary>Displays a value by the width of its child "bar", whose width in the package is that of a full bar.</summary>
public sealed class UiProgressBar : UiComponent
{
    private UiObject? bar;
    private float margin;
    private double value;
    private Tween? movement;

    /// <summary>The displayed value. Setting it stops a running animation.</summary>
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

    /// <summary>Animates the bar to a value within the given seconds.</summary>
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
