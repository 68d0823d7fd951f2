using System.Numerics;

namespace Engine;

/// <summary>What stays constant when the parent is resized: the distance to its start, centre or end, or to both ends.</summary>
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

    /// <summary>
    /// Horizontal position of the point about which the object is scaled and rotated, as a fraction of its width. The middle by default.
    /// </summary>
    public float PivotX { get; set; } = 0.5f;

    public float PivotY { get; set; } = 0.5f;

    public float ScaleX { get; set; } = 1f;

    public float ScaleY { get; set; } = 1f;

    /// <summary>Clockwise rotation in degrees.</summary>
    public float Rotation { get; set; }

    /// <summary>Rotation about the vertical axis in degrees, which makes the object appear narrower: for example to flip a card.</summary>
    public float TurnY { get; set; }

    public UiAnchor AnchorX { get; set; }

    public UiAnchor AnchorY { get; set; }

    /// <summary>Transforms coordinates of this object to those of its parent.</summary>
    internal Matrix3x2 LocalMatrix
    {
        get
        {
            var position = new Vector2(X, Y) - (Parent?.Scroller?.Offset ?? Vector2.Zero);
            if (ScaleX == 1f && ScaleY == 1f && Rotation == 0f && TurnY == 0f)
                return Matrix3x2.CreateTranslation(position);
            var pivot = new Vector2(width * PivotX, height * PivotY);
            return Matrix3x2.CreateTranslation(-pivot)
                * Matrix3x2.CreateScale(ScaleX * MathF.Cos(TurnY * RotationMath.ToRadians), ScaleY)
                * Matrix3x2.CreateRotation(Rotation * RotationMath.ToRadians)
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

    /// <summary>
    /// Moves the object to the centre of its parent, or of the screen if it has none. It stays centred when the parent is resized.
    /// </summary>
    public void Centre()
    {
        var around = Parent ?? Game.Current.Ui;
        SetPosition((around.Width - width) / 2f, (around.Height - height) / 2f);
        (AnchorX, AnchorY) = (UiAnchor.Centre, UiAnchor.Centre);
    }

    /// <summary>
    /// Resizes the object to fill its parent, or the screen if it has none. It is resized together with the parent from then on.
    /// </summary>
    public void Fill()
    {
        var around = Parent ?? Game.Current.Ui;
        SetPosition(0f, 0f);
        SetSize(around.Width, around.Height);
        (AnchorX, AnchorY) = (UiAnchor.Stretch, UiAnchor.Stretch);
    }

    /// <summary>Converts a point from the coordinates of this object to those of the interface's root.</summary>
    public Vector2 ToRoot(Vector2 point)
    {
        for (var at = this; at is not null and not UiRoot; at = at.Parent)
            point = Vector2.Transform(point, at.LocalMatrix);
        return point;
    }

    /// <summary>Converts a point from the coordinates of the interface's root to those of this object.</summary>
    public Vector2 FromRoot(Vector2 point) => this is UiRoot ? point : FromParent(Parent?.FromRoot(point) ?? point);

    /// <summary>
    /// Converts a point on the screen, in pixels from the lower left corner as for touches and cameras, to coordinates of this object.
    /// </summary>
    public Vector2 FromScreen(Vector2 point) =>
        FromRoot(new Vector2(point.X, Screen.Height - point.Y) / Game.Current.Ui.ContentScale);

    protected virtual void OnResized(float deltaX, float deltaY) { }

    internal Vector2 FromParent(Vector2 point) =>
        Matrix3x2.Invert(LocalMatrix, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    /// <summary>
    /// Moves and resizes the object according to its anchors, after the width and height of its parent have changed by the given amounts.
    /// </summary>
    internal void ApplyAnchors(float deltaX, float deltaY)
    {
        X += AnchorOffset(AnchorX, deltaX);
        Y += AnchorOffset(AnchorY, deltaY);
        SetSize(AnchorX == UiAnchor.Stretch ? width + deltaX : width, AnchorY == UiAnchor.Stretch ? height + deltaY : height);
    }

    /// <summary>
    /// Changes the size of the object while its anchored side stays in place:
    /// an object that is anchored at its end grows towards the start.
    /// </summary>
    private protected void ResizeAnchored(float newWidth, float newHeight)
    {
        X -= AnchorOffset(AnchorX, newWidth - width);
        Y -= AnchorOffset(AnchorY, newHeight - height);
        SetSize(newWidth, newHeight);
    }

    private static float AnchorOffset(UiAnchor anchor, float by) => anchor switch
    {
        UiAnchor.Centre => by / 2f,
        UiAnchor.End => by,
        _ => 0f,
    };
}
