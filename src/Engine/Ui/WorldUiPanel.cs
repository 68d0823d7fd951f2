using System.Numerics;

namespace Engine;

/// <summary>
/// Displays a component of a package in the scene. Its centre is at the object's position, and it is aligned with the object's right and up
/// axes. Panels are drawn on top of all 3D objects and below the screens.
/// </summary>
public sealed class WorldUiPanel : Component
{
    private UiComponent? content;
    private float distance;

    /// <summary>The item that could not be found, so that the error is not logged again in every frame.</summary>
    private (string Package, string Item)? missingItem;

    public string Package { get; set; } = "";

    public string Item { get; set; } = "";

    /// <summary>Interface units per world unit.</summary>
    public float UnitsPerMetre { get; set; } = 100f;

    /// <summary>Whether the panel always faces the camera. Its object is then rotated with the camera.</summary>
    public bool FacesCamera { get; set; }

    /// <summary>
    /// Limits the size on the screen: if the panel is closer to the camera than this distance, it appears only as large as at this
    /// distance. 0 for no limit.
    /// </summary>
    public float MaxSizeDistance { get; set; }

    /// <summary>
    /// Whether the panel is drawn on top of all other panels and their texts, as speech bubbles need. This costs two more draw calls.
    /// </summary>
    public bool IsOnTop { get; set; }

    /// <summary>
    /// The component that the panel displays, created from the package when first read. Null if the package has no such component.
    /// </summary>
    public UiComponent? Content
    {
        get => content ??= UiPackage.Create(Package, Item) as UiComponent;
        set => content = value;
    }

    protected internal override void OnEnabled() => Game.Current.Ui.Panels.Add(this);

    protected internal override void OnDisabled() => Game.Current.Ui.Panels.RemoveReference(this);

    protected internal override void OnDestroyed() => content?.Dispose();

    /// <summary>
    /// Rotates the panel's object to face a camera, if <see cref="FacesCamera"/> is set. Drawing does this in every frame; call it to
    /// measure the panel before it is drawn.
    /// </summary>
    public void FaceCamera(Camera camera)
    {
        if (FacesCamera && Owner.Rotation != camera.Owner.Rotation)
            Owner.Rotation = camera.Owner.Rotation;
    }

    /// <summary>
    /// Returns the matrix that converts coordinates of the panel's content to screen pixels from the upper left corner. Panels are small
    /// enough to ignore perspective distortion, so that one corner and two edges determine the matrix.
    /// </summary>
    public Matrix3x2 ToScreen(in ScreenProjection projection)
    {
        if (Content is not { } shown)
            return Matrix3x2.Identity;
        var units = UnitsPerMetre * MathF.Max(1f, MaxSizeDistance / projection.ToScreen(Owner.Position).Z);
        var (wide, high) = (shown.Width / units, shown.Height / units);
        var corner = new Vector3(-wide / 2f, high / 2f, 0f);
        var start = Project(projection, corner);
        var along = (Project(projection, corner + new Vector3(wide, 0f, 0f)) - start) / shown.Width;
        var across = (Project(projection, corner - new Vector3(0f, high, 0f)) - start) / shown.Height;
        return new Matrix3x2(along.X, along.Y, across.X, across.Y, start.X, start.Y);

        Vector2 Project(in ScreenProjection projection, Vector3 point)
        {
            var seen = projection.ToScreen(Owner.ToWorld(point));
            return new Vector2(seen.X, Screen.Height - seen.Y);
        }
    }

    /// <summary>
    /// Draws all visible panels once for each camera, farthest first and at the same distance in the order of their creation: the images of
    /// all panels, then their glyphs, and last the panels that are <see cref="IsOnTop"/>.
    /// </summary>
    internal static void DrawAll(List<WorldUiPanel> panels, UiPainter painter)
    {
        foreach (var camera in Game.Current.Rendering.Cameras)
        {
            var projection = new ScreenProjection(camera);
            foreach (var panel in panels)
                panel.distance = projection.ToScreen(panel.Owner.Position).Z;
            panels.Sort(static (a, b) => (b.distance, a.Id).CompareTo((a.distance, b.Id)));
            painter.DeferGlyphs();
            foreach (var panel in panels)
                if (!panel.IsOnTop && panel.IsInFrontOf(camera))
                    panel.Draw(camera, projection, painter);
            painter.DrawDeferredGlyphs();
            foreach (var panel in panels)
                if (panel.IsOnTop && panel.IsInFrontOf(camera))
                    panel.DrawSeparately(camera, projection, painter);
        }
    }

    private bool IsInFrontOf(Camera camera) => distance > 0f && (camera.LayerMask & (1 << Owner.Layer)) != 0;

    private void DrawSeparately(Camera camera, ScreenProjection projection, UiPainter painter)
    {
        painter.DeferGlyphs();
        Draw(camera, projection, painter);
        painter.DrawDeferredGlyphs();
    }

    private void Draw(Camera camera, ScreenProjection projection, UiPainter painter)
    {
        if ((missingItem == (Package, Item) ? content : Content) is not { } shown)
        {
            missingItem = (Package, Item);
            return;
        }
        FaceCamera(camera);
        var before = painter.Enter(ToScreen(projection), Color.White);
        if (painter.IsOnScreen(shown.Width, shown.Height))
            shown.Draw(painter);
        painter.Leave(before);
    }
}
