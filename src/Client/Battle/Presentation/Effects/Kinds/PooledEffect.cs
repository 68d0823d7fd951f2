using System.Numerics;
using Engine;

namespace GameHost;

/// <summary>
/// The component on the root of an effect's template: it plays the particles, animators and sound of its object. The kinds differ in
/// who counts the effect's life and where it goes afterwards. All that a play needs is looked up once, when the object is made.
/// </summary>
public abstract class PooledEffect : Component
{
    private const float DefaultLife = 0.5f;

    private Animator[] animators = [];
    private EffectSoundManager? effectSoundManager;
    private Quaternion startRotation;
    private Vector3 startScale;

    /// <summary>Those of its components that count their delays from the start of a play.</summary>
    private Component[] delays = [];

    /// <summary>Its life, in seconds of game time.</summary>
    public float delayTime;

    /// <summary>The name of its template, its pool, and the state that its animators play.</summary>
    public string nameStr { get; protected set; } = "";

    /// <summary>Seconds since it was played.</summary>
    public float curTime { get; set; }

    /// <summary>How often it was played. Who keeps an effect keeps this too: once it differs, the effect is somebody else's.</summary>
    public int PlayCount { get; private set; }

    protected static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    protected ParticleSystem? nParticleSystem { get; private set; }

    public void SetDelayTime(float nNewDelayTime) => delayTime = nNewDelayTime;

    /// <summary>Makes its time be over.</summary>
    public void HideEffect() => curTime = delayTime;

    /// <summary>Turns it as its template is turned, and by <paramref name="rotation"/> more.</summary>
    public void InheritRoration(Quaternion rotation) =>
        Owner.EulerAngles = EulerRotation.ToEuler(rotation) + EulerRotation.ToEuler(startRotation);

    /// <summary>Takes it off whatever it hangs on, without a particle and as large as its template says.</summary>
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
        animators = [.. Owner.GetBelow<Animator>()];
        effectSoundManager = Owner.Get<EffectSoundManager>();
        delays = [.. Owner.Components.Where(c => c is EffectChildDelay or EffectChildAnimatorDelay)];
        SwitchDelays(false);
        if (delayTime <= 0f)
            delayTime = DefaultLife;
    }

    protected void RestoreScale() => Owner.LocalScale = startScale;

    /// <summary>Begins a play. An effect without particles on its root shows nothing, but lives as long.</summary>
    protected void Show()
    {
        curTime = 0f;
        PlayCount++;
        if (nParticleSystem is null)
            return;
        nParticleSystem.Play();
        foreach (var animator in animators)
            animator.Play(nameStr);
        SwitchDelays(true);
        effectSoundManager?.PlaySound();
    }

    /// <summary>Ends what would go on by itself.</summary>
    protected void StopPlayback()
    {
        SwitchDelays(false);
        effectSoundManager?.StopLoopSound();
    }

    /// <summary>Lets it grow older by a frame; true when its life is over.</summary>
    protected bool AdvanceLife() => (curTime += Time.Delta) >= delayTime;

    private void SwitchDelays(bool isOn)
    {
        foreach (var delay in delays)
            delay.Enabled = isOn;
    }
}
