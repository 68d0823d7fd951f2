using System.Numerics;

namespace Engine;

/// <summary>
/// What an object keeps when its parent changes its size: the distance to the start, the middle or the end, or to both ends.
/// </summary>
public enum UiAnchor { Start, Centre, End, Stretch }

public abstract partial class UiObject
{
    private float width;
    private float height;

    public float X { get; set; }

    public float Y { get; set; }

    public float Width
    {
        get => width;
        set => SetSize(value, height);
    }

    public float Height
    {
        get => height;
        set => SetSize(width, value);
    }

    /// <summary>The point it is scaled and turned around, as a part of its size; the middle at first.</summary>
    public float PivotX { get; set; } = 0.5f;

    public float PivotY { get; set; } = 0.5f;

    public float ScaleX { get; set; } = 1f;

    public float ScaleY { get; set; } = 1f;

    /// <summary>Degrees, clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>Degrees about the vertical axis, as a card is turned over.</summary>
    public float TurnY { get; set; }

    public UiAnchor AnchorX { get; set; }

    public UiAnchor AnchorY { get; set; }

    /// <summary>From this object's measure into that of its parent.</summary>
    internal Matrix3x2 LocalMatrix
    {
        get
        {
            var position = new Vector2(X, Y) - (Parent?.Scroll?.Offset ?? Vector2.Zero);
            if (ScaleX == 1f && ScaleY == 1f && Rotation == 0f && TurnY == 0f)
                return Matrix3x2.CreateTranslation(position);
            var pivot = new Vector2(width * PivotX, height * PivotY);
            return Matrix3x2.CreateTranslation(-pivot)
                * Matrix3x2.CreateScale(ScaleX * MathF.Cos(TurnY * EulerRotation.ToRadians), ScaleY)
                * Matrix3x2.CreateRotation(Rotation * EulerRotation.ToRadians)
                * Matrix3x2.CreateTranslation(pivot + position);
        }
    }

    public void SetPosition(float x, float y) => (X, Y) = (x, y);

    public void SetPivot(float x, float y) => (PivotX, PivotY) = (x, y);

    public void SetScale(float x, float y) => (ScaleX, ScaleY) = (x, y);

    public void SetSize(float newWidth, float newHeight)
    {
        var (byX, byY) = (newWidth - width, newHeight - height);
        if (byX == 0f && byY == 0f)
            return;
        (width, height) = (newWidth, newHeight);
        OnResized(byX, byY);
    }

    /// <summary>Puts it in the middle of its parent, or of the screen while it has none, and keeps it there.</summary>
    public void Centre()
    {
        var around = Parent ?? Game.Current.Ui;
        SetPosition((around.Width - width) / 2f, (around.Height - height) / 2f);
        (AnchorX, AnchorY) = (UiAnchor.Centre, UiAnchor.Centre);
    }

    /// <summary>Gives it the size of its parent, or of the screen while it has none, and keeps it so.</summary>
    public void Fill()
    {
        var around = Parent ?? Game.Current.Ui;
        SetPosition(0f, 0f);
        SetSize(around.Width, around.Height);
        (AnchorX, AnchorY) = (UiAnchor.Stretch, UiAnchor.Stretch);
    }

    /// <summary>A point of this object, in the measure of the interface root.</summary>
    public Vector2 ToRoot(Vector2 point)
    {
        for (var at = this; at is not null and not UiRoot; at = at.Parent)
            point = Vector2.Transform(point, at.LocalMatrix);
        return point;
    }

    /// <summary>A point of the interface root, in this object's measure.</summary>
    public Vector2 FromRoot(Vector2 point) => this is UiRoot ? point : FromParent(Parent?.FromRoot(point) ?? point);

    /// <summary>A point of the screen, as touches and cameras give it, in this object's measure.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        FromRoot(new Vector2(point.X, Screen.Height - point.Y) / Game.Current.Ui.ContentScale);

    protected virtual void OnResized(float deltaX, float deltaY) { }

    internal Vector2 FromParent(Vector2 point) =>
        Matrix3x2.Invert(LocalMatrix, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    /// <summary>Follows a change of the parent's size as the anchors say.</summary>
    internal void ApplyAnchors(float deltaX, float deltaY)
    {
        X += Share(AnchorX, deltaX);
        Y += Share(AnchorY, deltaY);
        SetSize(AnchorX == UiAnchor.Stretch ? width + deltaX : width, AnchorY == UiAnchor.Stretch ? height + deltaY : height);
    }

    /// <summary>Takes another size by itself; what is held at its middle or end stays there.</summary>
    private protected void ResizeAnchored(float newWidth, float newHeight)
    {
        X -= Share(AnchorX, newWidth - width);
        Y -= Share(AnchorY, newHeight - height);
        SetSize(newWidth, newHeight);
    }

    private static float Share(UiAnchor anchor, float by) => anchor switch
    {
        UiAnchor.Centre => by / 2f,
        UiAnchor.End => by,
        _ => 0f,
    };
}
