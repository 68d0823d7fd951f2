using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Lets the material of its object pulse and its texture slide, and may take the object away after a time.</summary>
public sealed class BaseMaterial : Component
{
    private Renderer? myRender;

    /// <summary>Seconds; 0 is for ever.</summary>
    public float life;

    public Color _TintColor = new(0.5f, 0.5f, 0.5f, 0.5f);

    /// <summary>Multiplies the tint's opacity. It follows the time of the game, not the age of the object.</summary>
    public AnimationCurve alphaCurve = new();

    public Vector2 UVTile = Vector2.One, UVSpeed;

    public void VanduDelete() => Game.Current.Objects.Destroy(Owner);

    protected override void OnFirstFrame()
    {
        myRender = Owner.Get<Renderer>();
        if (life > 0f)
            Schedule(VanduDelete, life);
    }

    protected override void OnFrame()
    {
        if (myRender?.Material is not { } material)
            return;
        material.SetColor("_TintColor", _TintColor with { A = _TintColor.A * alphaCurve.At(Time.Now) });
        var frame = material.TextureFrame;
        if (UVTile != Vector2.One)
            (frame.X, frame.Y) = (UVTile.X, UVTile.Y);
        material.TextureFrame = frame + new Vector4(0f, 0f, UVSpeed.X, UVSpeed.Y) * Time.Delta;
    }
}
