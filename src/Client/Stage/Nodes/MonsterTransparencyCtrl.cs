using Engine;

namespace GameHost;

/// <summary>Fades out a beaten monster, with all renderers that were active when this component was added.</summary>
public sealed class MonsterTransparencyCtrl : Component
{
    private const float FadeSeconds = 0.5f;

    private Renderer[] renderers = [];
    private ParticleSystem[] psTab = [];

    public delegate void finishDelegate();

    public void SetMonsterShow() => Show(1f, withParticles: true);

    /// <summary>Cannot be cancelled: the callback is also called if the monster has been destroyed by then.</summary>
    public void SetMonsterFadeOut(finishDelegate? finishCallback, float delayTime) =>
        Game.Current.Tweens.Start(1f, 0f, FadeSeconds, opacity => Show(opacity, withParticles: false))
            .SetEase(Ease.Linear).SetDelay(delayTime).OnComplete(() => finishCallback?.Invoke());

    protected override void OnCreate() =>
        (renderers, psTab) =
            ([.. Owner.GetInSubtree<Renderer>(onlyActive: true)], [.. Owner.GetInSubtree<ParticleSystem>(onlyActive: true)]);

    private void Show(float opacity, bool withParticles)
    {
        foreach (var renderer in renderers.Where(r => r.Exists()))
        {
            if (renderer is SpriteRenderer sprite)
                sprite.Color = sprite.Color with { A = opacity };
            else if (renderer is ModelRenderer or MeshRenderer)
                renderer.Material.SetFloat(renderer is ModelRenderer ? "_TransVal" : "_Cutoff", opacity);
        }
        foreach (var particles in psTab.Where(p => p.Exists()))
            particles.Owner.Active = withParticles;
    }
}
