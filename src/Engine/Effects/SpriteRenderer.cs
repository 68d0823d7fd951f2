using System.Numerics;

namespace Engine;

/// <summary>A picture that stands in the scene, or always faces the camera.</summary>
public sealed class SpriteRenderer : QuadRenderer
{
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public bool FacesCamera { get; set; }

    /// <summary>It lies flat with its top ahead, and its length follows the scale along z: a mark on the ground.</summary>
    public bool LiesFlat { get; set; }

    /// <summary>Pixels of the picture on one unit of the scene.</summary>
    public float PixelsPerUnit { get; set; } = 100f;

    public override Texture? Texture => Sprite?.Texture;

    public override void AddQuads(BillboardViewer viewer, QuadList quads)
    {
        if (Sprite is null)
            return;
        var facing = FacesCamera ? viewer : new BillboardViewer(Owner.Position, Owner.Rotation);
        var (scale, half) = (Owner.Scale, 0.5f / PixelsPerUnit);
        var size = new Vector2(Sprite.Texture.Width, Sprite.Texture.Height);
        quads.Add(
            Owner.Position,
            facing.Right * (Sprite.Width * half * scale.X),
            (LiesFlat ? Owner.Forward * scale.Z : facing.Up * scale.Y) * (Sprite.Height * half),
            Color.ToRgba(),
            new Vector2(Sprite.X, Sprite.Y) / size,
            new Vector2(Sprite.X + Sprite.Width, Sprite.Y + Sprite.Height) / size);
    }
}
