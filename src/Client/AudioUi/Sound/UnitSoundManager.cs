using Engine;
using static GameHost.SoundController;

namespace GameHost;

/// <summary>Plays the sounds of a soldier. Animation events name the clip in their text, and its priority in their int.</summary>
public sealed class UnitSoundManager : Component
{
    /// <summary>Defaults to the source on the same object.</summary>
    public AudioSource? m_soundSource;

    /// <summary>Plays on the soldier's own source, so that the sound ends when the soldier is interrupted.</summary>
    public void onAnimatorSoundPlay3D(AnimationEvent clipEvent) =>
        ControllerFor(clipEvent.Text)?.SoundPlay3D(clipEvent.Text!, m_soundSource, eResType.Battle, clipEvent.Int, nIsLoop: false);

    /// <summary>Plays to the end, whatever happens to the soldier.</summary>
    public void onAnimatorSoundPlay3DShot(AnimationEvent clipEvent) => onHitSoundPlay3D(clipEvent.Text, clipEvent.Int);

    public void onAnimatorSoundPlay2D(AnimationEvent clipEvent) =>
        ControllerFor(clipEvent.Text)?.SoundPlay2D(clipEvent.Text!, m_soundSource);

    public void onAnimatorSoundStop3D(AnimationEvent clipEvent) => OnAnimatorSoundStop3D();

    public void onHitSoundPlay3D(string? soundStr, int nPriority) =>
        ControllerFor(soundStr)?.SoundPlay3DOneShot(soundStr!, m_soundSource, eResType.BattleCommon, nPriority);

    /// <summary>Stops the soldier's own sound, whichever skill it belongs to.</summary>
    public void OnAnimatorSoundStop3D(int nSkillid = 0)
    {
        if (m_soundSource?.Clip is not null)
            Instance?.StopClip3D(m_soundSource);
    }

    public void UnInitSoundData()
    {
        OnAnimatorSoundStop3D();
        m_soundSource?.Clip = null;
    }

    protected override void OnCreate() => m_soundSource ??= Owner.Get<AudioSource>();

    /// <summary>
    /// Returns the controller that plays a sound; null if there is nothing to play. Models outside battles are silent, because their
    /// component is disabled.
    /// </summary>
    private SoundController? ControllerFor(string? sound) => Enabled && sound.IsResourceName() ? Instance : null;
}
