namespace Engine;

/// <summary>A picture of a package, stretched over the object's size.</summary>
public sealed class UiImage : UiObject
{
    private string icon = "";

    public UiTexture? Texture { get; set; }

    /// <summary>The address of the package item it shows. The first one gives it its size if it has none yet.</summary>
    public override string Icon
    {
        get => icon;
        set
        {
            icon = value;
            Texture = UiPackage.FindTexture(value);
            if (Texture is not null && Width == 0f && Height == 0f)
                SetSize(Texture.Width, Texture.Height);
        }
    }

    protected internal override void OnDraw(UiDrawContext context)
    {
        if (Texture is not null)
            context.Image(Texture, 0f, 0f, Width, Height, Color.White);
    }
}
