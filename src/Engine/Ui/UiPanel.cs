using System.Numerics;

namespace Engine;

/// <summary>
/// Shows a component of a package in the scene: its middle is where the object stands, its right and up are those of the object.
/// It is drawn over all figures and under the screens.
/// </summary>
public sealed class UiPanel : Component
{
    private UiComponent? content;
    private float distance;

    /// <summary>What no package had when it was to be drawn; asking again would log that in every frame.</summary>
    private (string Package, string Item)? missingItem;

    public string Package { get; set; } = "";

    public string Item { get; set; } = "";

    /// <summary>Interface units per unit of the scene.</summary>
    public float UnitsPerMetre { get; set; } = 100f;

    /// <summary>Turns the object with the camera, so that the panel is always seen from the front.</summary>
    public bool FacesCamera { get; set; }

    /// <summary>Nearer to the camera than this, it grows no larger on the screen.</summary>
    public float MaxSizeDistance { get; set; }

    /// <summary>Covers the other panels with their letters, as a speech bubble must, for two batches of its own.</summary>
    public bool IsOnTop { get; set; }

    /// <summary>The component shown, made when it is first asked for; null when no package has it.</summary>
    public UiComponent? Content
    {
        get => content ??= UiPackage.Create(Package, Item) as UiComponent;
        set => content = value;
    }

    protected internal override void OnEnabled() => Game.Current.Ui.Panels.Add(this);

    protected internal override void OnDisabled() => Game.Current.Ui.Panels.RemoveReference(this);

    protected internal override void OnDestroyed() => content?.Dispose();

    /// <summary>Drawing does it in each frame; who measures a panel before that does it first.</summary>
    public void FaceCamera(Camera camera)
    {
        if (FacesCamera && Owner.Rotation != camera.Owner.Rotation)
            Owner.Rotation = camera.Owner.Rotation;
    }

    /// <summary>
    /// The way from the measure of its content to pixels from the upper left. A panel is small, so that perspective does not bend it:
    /// its corner and its two sides are enough to place it.
    /// </summary>
    public Matrix3x2 ToScreen(in ScreenProjection projection)
    {
        if (Content is not { } shown)
            return Matrix3x2.Identity;
        var units = UnitsPerMetre * MathF.Max(1f, MaxSizeDistance / projection.ToScreen(Owner.Position).Z);
        var (wide, high) = (shown.Width / units, shown.Height / units);
        var corner = new Vector3(-wide / 2f, high / 2f, 0f);
        var start = Seen(projection, corner);
        var along = (Seen(projection, corner + new Vector3(wide, 0f, 0f)) - start) / shown.Width;
        var across = (Seen(projection, corner - new Vector3(0f, high, 0f)) - start) / shown.Height;
        return new Matrix3x2(along.X, along.Y, across.X, across.Y, start.X, start.Y);

        Vector2 Seen(in ScreenProjection projection, Vector3 point)
        {
            var seen = projection.ToScreen(Owner.ToWorld(point));
            return new Vector2(seen.X, Screen.Height - seen.Y);
        }
    }

    /// <summary>Draws the panels that the cameras see, the farthest first: all pictures, all letters, and then those on top.</summary>
    internal static void DrawAll(List<UiPanel> panels, UiDrawContext context)
    {
        foreach (var camera in Game.Current.RenderList.Cameras)
        {
            var projection = new ScreenProjection(camera);
            foreach (var panel in panels)
                panel.distance = projection.ToScreen(panel.Owner.Position).Z;
            panels.Sort(static (a, b) => b.distance.CompareTo(a.distance));
            context.DeferGlyphs();
            foreach (var panel in panels)
                if (!panel.IsOnTop && panel.IsInFrontOf(camera))
                    panel.Draw(camera, projection, context);
            context.DrawDeferredGlyphs();
            foreach (var panel in panels)
                if (panel.IsOnTop && panel.IsInFrontOf(camera))
                    panel.DrawSeparately(camera, projection, context);
        }
    }

    private bool IsInFrontOf(Camera camera) => distance > 0f && (camera.LayerMask & (1 << Owner.Layer)) != 0;

    private void DrawSeparately(Camera camera, ScreenProjection projection, UiDrawContext context)
    {
        context.DeferGlyphs();
        Draw(camera, projection, context);
        context.DrawDeferredGlyphs();
    }

    private void Draw(Camera camera, ScreenProjection projection, UiDrawContext context)
    {
        if ((missingItem == (Package, Item) ? content : Content) is not { } shown)
        {
            missingItem = (Package, Item);
            return;
        }
        FaceCamera(camera);
        var before = context.Enter(ToScreen(projection), Color.White);
        if (context.IsOnScreen(shown.Width, shown.Height))
            shown.Draw(context);
        context.Leave(before);
    }
}
