using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>Animates the object's material: its tint pulses and its texture scrolls. Can destroy the object after a time.</summary>
public sealed class BaseMaterial : Component
{
    private Renderer? myRender;

    /// <summary>Lifetime of the object in seconds; 0 for no limit.</summary>
    public float life;

    public Color _TintColor = new(0.5f, 0.5f, 0.5f, 0.5f);

    /// <summary>Multiplies the opacity of the tint. Evaluated at the game time, not at the object's age.</summary>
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
        var frame = material.TextureTransform;
        if (UVTile != Vector2.One)
            (frame.X, frame.Y) = (UVTile.X, UVTile.Y);
        material.TextureTransform = frame + new Vector4(0f, 0f, UVSpeed.X, UVSpeed.Y) * Time.Delta;
    }
}
