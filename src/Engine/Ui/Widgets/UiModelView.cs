using System.Numerics;

namespace Engine;

/// <summary>
/// Displays an object of the scene, such as a figure, within the interface. One world unit is one interface unit, y points up, and the
/// object's position is relative to the upper left corner of this view. The window draws all renderers in the object's subtree with an
/// orthographic projection from the front, on top of everything drawn so far.
/// </summary>
public sealed class UiModelView : UiObject
{
    /// <summary>
    /// Number of the layer for 3D objects that are displayed in the interface. Cameras of the scene do not draw this layer.
    /// </summary>
    public const int Layer = 5;

    private SceneObject? container;

    /// <summary>The displayed object. Setting it moves the object out of the scene, and its subtree to <see cref="Layer"/>.</summary>
    public SceneObject? Model
    {
        get;
        set
        {
            field = value;
            if (value is null)
                return;
            container ??= new SceneObject($"Interface model \"{Name}\"") { SurvivesSceneLoads = true };
            value.Parent = container;
            foreach (var part in value.Subtree())
                part.Layer = Layer;
        }
    }

    protected internal override void OnDraw(UiPainter painter)
    {
        if (!Model.Exists() || container is null)
            return;
        var corner = Vector2.Transform(Vector2.Zero, painter.Matrix);
        container.LocalPosition = new Vector3(corner.X, -corner.Y, 0f);
        container.LocalScale = new Vector3(painter.Scale);
        painter.Model(container);
    }

    protected override void OnDisposed() => Game.Current.Objects.Destroy(container);
}
