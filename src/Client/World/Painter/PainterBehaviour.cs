using System.Numerics;
using Engine;
using Vrk.Editor;

namespace DORSK.Tools;

/// <summary>The cursor with a preview of its brush. Destroyed as soon as the game runs, in case it was left in a scene.</summary>
public sealed class PainterBehaviour : NodeBehavior
{
    public List<SceneObject> snapAnchors = [];
    public SceneObject? previewRoot;
    public SpriteRenderer[] sprites = [];

    public SpriteRenderer[] Sprites => sprites;

    public void UpdatePreview() => sprites = [.. previewRoot?.GetInSubtree<SpriteRenderer>() ?? []];

    public void SetPosition(Vector3 p) => terrainMesh?.Owner.Position = p;

    public void SetScale(Vector3 s) => terrainMesh?.Owner.LocalScale = s;

    public IsometricObject? GetPreview() => previewRoot?.GetInSubtree<IsometricObject>().FirstOrDefault();

    public void SetPreviewActive(bool b) => previewRoot?.Active = b;

    protected override void OnCreate() => Game.Current.Objects.Destroy(Owner);
}
