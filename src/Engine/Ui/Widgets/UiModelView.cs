using System.Numerics;

namespace Engine;

/// <summary>
/// A place in the interface where an object of the scene is drawn instead, a figure for example. One unit of the object is one
/// unit of the interface, y runs up, and its own position counts from the upper left corner of this place. The window draws all
/// renderers below it, seen from the front without perspective, in front of what the interface has drawn so far.
/// </summary>
public sealed class UiModelView : UiObject
{
    /// <summary>Objects on this layer are seen in the interface only; no camera of the scene draws them.</summary>
    public const int Layer = 5;

    private SceneObject? stage;

    /// <summary>The object shown. It is taken out of the scene and put on <see cref="Layer"/>.</summary>
    public SceneObject? Model
    {
        get;
        set
        {
            field = value;
            if (value is null)
                return;
            stage ??= new SceneObject($"Interface model \"{Name}\"") { SurvivesSceneLoads = true };
            value.Parent = stage;
            foreach (var part in value.Subtree())
                part.Layer = Layer;
        }
    }

    protected internal override void OnDraw(UiDrawContext context)
    {
        if (!Model.Exists() || stage is null)
            return;
        var corner = Vector2.Transform(Vector2.Zero, context.Matrix);
        stage.LocalPosition = new Vector3(corner.X, -corner.Y, 0f);
        stage.LocalScale = new Vector3(context.Scale);
        context.Model(stage);
    }

    protected override void OnDisposed() => Game.Current.Objects.Destroy(stage);
}
