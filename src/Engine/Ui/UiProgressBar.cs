namespace Engine;

/// <summary>Shows a value by the width of its child "bar", which the package draws as it looks when it is full.</summary>
public sealed class UiProgressBar : UiComponent
{
    private UiObject? bar;
    private float margin;

    public double Value
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    public double Max
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = 100;

    /// <summary>Moves the bar to a value over so many seconds.</summary>
    public Tween AnimateTo(double value, float seconds)
    {
        var tweens = Game.Current.Tweens;
        tweens.Kill(this);
        return tweens.Start((float)Value, (float)value, seconds, v => Value = v).SetTarget(this).SetEase(Ease.Linear).InRealTime();
    }

    protected internal override void OnBuilt()
    {
        bar = Child("bar");
        if (bar is null)
            return;
        margin = Width - bar.Width;
        bar.AnchorX = UiAnchor.Start;
        Show();
    }

    protected override void OnResized(float byX, float byY)
    {
        base.OnResized(byX, byY);
        Show();
    }

    private void Show()
    {
        if (bar is null)
            return;
        var part = Max > 0 ? Math.Clamp((float)(Value / Max), 0f, 1f) : 0f;
        bar.Width = (Width - margin) * part;
        bar.Visible = part > 0f;
    }
}
