using System.Numerics;
using Engine;

namespace GameHost;

public enum EffectActionsType { ENone, EScaleTo, EMoveTo, ETextureOffsetTo }

/// <summary>
/// Changes the scale, position or texture offset of a part of an effect linearly, over a duration that the caller sets. Used for warnings
/// that fill up.
/// </summary>
public sealed class EffectActions : Component
{
    private Renderer[] renderers = [];

    public EffectActionsType mEffectActionsType;
    public Vector3 mFromV3, mToV3;

    /// <summary>Start and end of the texture offset.</summary>
    public Vector2 mFromV2, mToV2;

    public void PlayAction(float actionTime)
    {
        var tweenRunner = Game.Current.Tweens;
        var tween = mEffectActionsType switch
        {
            EffectActionsType.EScaleTo => tweenRunner.Start(mFromV3, mToV3, actionTime, scale => Owner.LocalScale = scale),
            EffectActionsType.EMoveTo => tweenRunner.Start(mFromV3, mToV3, actionTime, position => Owner.LocalPosition = position),
            EffectActionsType.ETextureOffsetTo => tweenRunner.Start(mFromV2, mToV2, actionTime, Slide),
            _ => null,
        };
        tween?.SetEase(Ease.Linear).SetTarget(this);
    }

    protected override void OnCreate() => renderers = [.. Owner.GetInSubtree<MeshRenderer>()];

    private void Slide(Vector2 offset)
    {
        foreach (var renderer in renderers)
            renderer.Material.TextureTransform = renderer.Material.TextureTransform with { Z = offset.X, W = offset.Y };
    }
}
