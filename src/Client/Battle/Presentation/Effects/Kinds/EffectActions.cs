using System.Numerics;
using Engine;

namespace GameHost;

public enum EffectActionsType { ENone, EScaleTo, EMoveTo, ETextureOffsetTo }

/// <summary>
/// Lets a part of an effect grow, move or slide its texture evenly, in a time that its player gives: a warning that fills up.
/// </summary>
public sealed class EffectActions : Component
{
    private Renderer[] renderers = [];

    public EffectActionsType mEffectActionsType;
    public Vector3 mFromV3, mToV3;

    /// <summary>Offsets of the texture.</summary>
    public Vector2 mFromV2, mToV2;

    public void PlayAction(float actionTime)
    {
        var tweens = Game.Current.Tweens;
        var tween = mEffectActionsType switch
        {
            EffectActionsType.EScaleTo => tweens.Start(mFromV3, mToV3, actionTime, scale => Owner.LocalScale = scale),
            EffectActionsType.EMoveTo => tweens.Start(mFromV3, mToV3, actionTime, position => Owner.LocalPosition = position),
            EffectActionsType.ETextureOffsetTo => tweens.Start(mFromV2, mToV2, actionTime, Slide),
            _ => null,
        };
        tween?.SetEase(Ease.Linear).SetTarget(this);
    }

    protected override void OnCreate() => renderers = [.. Owner.GetBelow<MeshRenderer>()];

    private void Slide(Vector2 offset)
    {
        foreach (var renderer in renderers)
            renderer.Material.TextureFrame = renderer.Material.TextureFrame with { Z = offset.X, W = offset.Y };
    }
}
