using System.Numerics;

namespace Engine;

/// <summary>How a view fits an image into its area: completely visible, covering the whole area, stretched, or in original size.</summary>
public enum UiImageFitMode { Whole, Cover, Stretch, None }

/// <summary>
/// Displays an image or a component of a package, or an external image, which a derived class loads. Its element in packages is called
/// "loader". All such views are created by <see cref="UiRoot.CreateImageOrComponentView"/>.
/// </summary>
public class UiImageOrComponentView : UiObject
{
    private string url = "";
    private UiSprite? image;
    private UiSprite? external;
    private UiObject? content;

    public UiImageFitMode Fit { get; set; }

    /// <summary>Address of the content. Setting it loads the content; an empty text clears it.</summary>
    public string Url
    {
        get => url;
        set
        {
            value ??= ""; // scripts may pass nil
            if (url == value)
                return;
            Clear();
            url = value;
            if (value.StartsWith(UiPackage.Scheme, StringComparison.Ordinal))
                LoadFromPackage(value);
            else if (value.Length > 0)
                LoadExternal();
        }
    }

    public override string Icon
    {
        get => Url;
        set => Url = value;
    }

    /// <summary>
    /// The image that the view displays; null if it displays a component or nothing. Setting it replaces the current content.
    /// </summary>
    public UiSprite? Sprite
    {
        get => image;
        set
        {
            Clear();
            (url, image) = ("", value);
        }
    }

    public override string Text
    {
        get => content?.Text ?? "";
        set => content?.Text = value;
    }

    protected virtual void LoadFromPackage(string itemURL)
    {
        image = UiPackage.FindSprite(itemURL);
        if (image is not null)
            return;
        content = UiPackage.Create(itemURL);
        content?.SetSize(Width, Height);
    }

    /// <summary>
    /// Loads <see cref="Url"/> from outside the packages. Implementations must finish with <see cref="OnExternalLoaded"/> or
    /// <see cref="OnExternalFailed"/>.
    /// </summary>
    protected virtual void LoadExternal()
    {
        Log.Warning($"can not find : {Url}");
        OnExternalFailed();
    }

    /// <summary>Called when the view stops showing an image that <see cref="LoadExternal"/> has loaded.</summary>
    protected virtual void FreeExternal(UiSprite sprite) => sprite.References--;

    protected void OnExternalLoaded(UiSprite sprite)
    {
        ReleaseExternal();
        image = external = sprite;
    }

    protected void OnExternalFailed() => Clear();

    protected internal override void OnDraw(UiPainter painter)
    {
        content?.Draw(painter);
        if (Sprite is not { } shown)
            return;
        var (byX, byY) = (Width / shown.Width, Height / shown.Height);
        var scale = Fit switch
        {
            UiImageFitMode.Whole => new Vector2(Math.Min(byX, byY)),
            UiImageFitMode.Cover => new Vector2(Math.Max(byX, byY)),
            UiImageFitMode.Stretch => new Vector2(byX, byY),
            _ => Vector2.One,
        };
        var (wide, high) = (shown.Width * scale.X, shown.Height * scale.Y);
        var before = painter.Clip;
        if (Fit == UiImageFitMode.Cover)
            painter.ClipTo(Width, Height);
        painter.Image(shown, (Width - wide) / 2f, (Height - high) / 2f, wide, high, Color.White);
        painter.Clip = before;
    }

    protected override void OnResized(float byX, float byY) => content?.SetSize(Width, Height);

    protected override void OnDisposed() => Clear();

    private void Clear()
    {
        ReleaseExternal();
        content?.Dispose();
        (image, content) = (null, null);
    }

    private void ReleaseExternal()
    {
        if (external is { } before)
            FreeExternal(before);
        external = null;
    }
}
