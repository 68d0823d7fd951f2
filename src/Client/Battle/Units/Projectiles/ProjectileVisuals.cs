using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>The visuals and sounds of a pooled projectile. Its parts are looked up once, when the object is created.</summary>
internal sealed class ProjectileVisuals(SceneObject root)
{
    private readonly SceneObject[] parts = [.. root.Subtree()];
    private readonly Renderer[] renderers = [.. root.GetInSubtree<Renderer>()];
    private readonly Animator[] animators = [.. root.GetInSubtree<Animator>()];
    private readonly ParticleSystem? particles = root.Get<ParticleSystem>();
    private readonly EffectSoundManager? sound = root.Get<EffectSoundManager>();
    private readonly Vector3 scale = root.LocalScale;

    public void SetLayer(int layer)
    {
        foreach (var part in parts)
            part.Layer = layer;
    }

    /// <param name="state">The state that the animators play.</param>
    public void Show(string state)
    {
        Switch(true);
        particles?.Play();
        foreach (var animator in animators)
            animator.Play(state);
        sound?.PlaySound();
    }

    public void Hide()
    {
        particles?.Rewind();
        sound?.StopLoopSound();
        Switch(false);
    }

    /// <summary>Hides the object, detaches it from its parent and restores its scale.</summary>
    public void Reset()
    {
        Hide();
        if (root.Parent is not null)
            root.Parent = null;
        root.LocalScale = scale;
    }

    private void Switch(bool isOn)
    {
        foreach (var renderer in renderers)
        {
            (renderer as TrailRenderer)?.Clear();
            renderer.Enabled = isOn;
        }
        foreach (var animator in animators)
            animator.Enabled = isOn;
    }
}
