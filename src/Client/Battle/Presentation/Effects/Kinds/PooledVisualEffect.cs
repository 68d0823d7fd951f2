using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// Base class of pooled effects, on the root of an effect's template. Plays the particles, animators and sound of its object. Subclasses
/// define when the effect ends and to which pool it returns.
/// </summary>
public abstract class PooledVisualEffect : Component
{
    private const float DefaultDuration = 0.5f;

    private Animator[] animators = [];
    private EffectSoundManager? effectSoundManager;
    private Quaternion startRotation;
    private Vector3 startScale;

    /// <summary>
    /// The effect's components that show or animate parts of it after a delay. They start again whenever the effect is played.
    /// </summary>
    private Component[] delayComponents = [];

    /// <summary>Duration in seconds of game time.</summary>
    public float delayTime;

    /// <summary>Name of the template, of its pool, and of the state that the animators play.</summary>
    public string nameStr { get; protected set; } = "";

    /// <summary>Seconds since the effect was last played.</summary>
    public float curTime { get; set; }

    /// <summary>
    /// Number of times that the effect was played. Code that stores a reference to an effect must store this number too: when it has
    /// changed, the effect has been reused.
    /// </summary>
    public int PlayCount { get; private set; }

    protected static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    protected ParticleSystem? nParticleSystem { get; private set; }

    public void SetDelayTime(float nNewDelayTime) => delayTime = nNewDelayTime;

    /// <summary>Sets the elapsed time to the full duration.</summary>
    public void HideEffect() => curTime = delayTime;

    /// <summary>Sets the rotation to that of the template plus <paramref name="rotation"/>.</summary>
    public void InheritRoration(Quaternion rotation) =>
        Owner.EulerAngles = RotationMath.ToEuler(rotation) + RotationMath.ToEuler(startRotation);

    /// <summary>Detaches the effect from its parent, removes its particles, and restores the rotation and scale of its template.</summary>
    internal void Detach()
    {
        nParticleSystem?.Rewind();
        if (Owner.Parent is not null)
            Owner.Parent = null;
        Owner.SetLocal(Vector3.Zero, startRotation, startScale);
    }

    protected override void OnCreate()
    {
        nameStr = Owner.Name.Replace(CommonString.Clone_Name, "");
        (startRotation, startScale) = (Owner.Rotation, Owner.LocalScale);
        nParticleSystem = Owner.Get<ParticleSystem>();
        animators = [.. Owner.GetInSubtree<Animator>()];
        effectSoundManager = Owner.Get<EffectSoundManager>();
        delayComponents = [.. Owner.Components.Where(c => c is EffectChildDelay or EffectChildAnimatorDelay)];
        SetDelaysEnabled(false);
        if (delayTime <= 0f)
            delayTime = DefaultDuration;
    }

    protected void RestoreScale() => Owner.LocalScale = startScale;

    /// <summary>Plays the effect. Without particles on its root nothing is visible, but its duration is the same.</summary>
    protected void Show()
    {
        curTime = 0f;
        PlayCount++;
        if (nParticleSystem is null)
            return;
        nParticleSystem.Play();
        foreach (var animator in animators)
            animator.Play(nameStr);
        SetDelaysEnabled(true);
        effectSoundManager?.PlaySound();
    }

    /// <summary>
    /// Stops the effect's looping sounds, and the components that show parts of it after a delay. Both would otherwise continue.
    /// </summary>
    protected void StopPlayback()
    {
        SetDelaysEnabled(false);
        effectSoundManager?.StopLoopSound();
    }

    /// <summary>Adds the frame's time to the time since the effect was started. Returns true when the effect's duration is over.</summary>
    protected bool AdvanceTime() => (curTime += Time.Delta) >= delayTime;

    private void SetDelaysEnabled(bool isOn)
    {
        foreach (var delay in delayComponents)
            delay.Enabled = isOn;
    }
}
