namespace Engine;

/// <summary>Displays an image of a package, stretched to the size of the object.</summary>
public sealed class UiImage : UiObject
{
    private string icon = "";

    public UiSprite? Sprite { get; set; }

    /// <summary>Address of the displayed image. If the object has no size yet, it gets that of the image.</summary>
    public override string Icon
    {
        get => icon;
        set
        {
            icon = value;
            Sprite = UiPackage.FindSprite(value);
            if (Sprite is not null && Width == 0f && Height == 0f)
                SetSize(Sprite.Width, Sprite.Height);
        }
    }

    protected internal override void OnDraw(UiPainter painter)
    {
        if (Sprite is not null)
            painter.Image(Sprite, 0f, 0f, Width, Height, Color.White);
    }
}
