using System.Numerics;

namespace Engine;

/// <summary>Draws a sprite in the scene, with the object's rotation or facing the camera.</summary>
public sealed class SpriteRenderer : EffectQuadRendererBase
{
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public bool FacesCamera { get; set; }

    /// <summary>
    /// Whether the sprite lies flat on the ground, for example as a marker, with its top edge in the object's forward direction. The
    /// object's z scale then sets its length.
    /// </summary>
    public bool LiesFlat { get; set; }

    /// <summary>Number of the sprite's pixels per world unit.</summary>
    public float PixelsPerUnit { get; set; } = 100f;

    public override Texture? Texture => Sprite?.Texture;

    public override void AddQuads(BillboardViewpoint viewpoint, QuadList quads)
    {
        if (Sprite is null)
            return;
        var facing = FacesCamera ? viewpoint : new BillboardViewpoint(Owner.Position, Owner.Rotation);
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
