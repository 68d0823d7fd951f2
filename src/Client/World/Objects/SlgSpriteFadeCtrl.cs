using Engine;

namespace GameHost;

/// <summary>Makes a sprite fade out and in continuously.</summary>
public sealed class SlgSpriteFadeCtrl : Component
{
    private Material? material;

    /// <summary>Change of opacity per second; negative while the sprite fades out.</summary>
    private float step;

    /// <summary>Seconds from opaque to transparent. Only read when the component is created.</summary>
    public float fadeTime = 1f;

    public void OnReset() => material?.Color = material.Color with { A = 1f };

    protected override void OnCreate() => (step, material) = (1f / fadeTime, Owner.Get<SpriteRenderer>()?.Material);

    protected override void OnFrame()
    {
        if (material is null)
            return;
        var alpha = material.Color.A + step * Time.Delta;
        if (alpha is < 0f or > 1f)
            step = -step;
        material.Color = material.Color with { A = Math.Clamp(alpha, 0f, 1f) };
    }
}
