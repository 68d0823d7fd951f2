using System.Collections;
using Engine;
using static GameHost.SoundController;

namespace GameHost;

/// <summary>Plays the sound of an effect or a projectile, as its template configures it.</summary>
public sealed class EffectSoundManager : Component
{
    /// <summary>Name of the clip; "null" for none.</summary>
    public string m_soundStr = "";

    /// <summary>Defaults to the source on the same object.</summary>
    public AudioSource? m_soundSource;

    /// <summary>Delay after the start of the effect, in seconds of game time.</summary>
    public float m_soundDelayTime;

    /// <summary>Whether the sound repeats and moves with the object, until <see cref="StopLoopSound"/>.</summary>
    public bool m_IsLoop;

    public int m_priority;
    public bool m_playOnEnable, m_isPlayOnAwake;
    public bool n_is3DSound = true;
    public eResType mResType = eResType.Battle;

    public void PlaySound()
    {
        if (!m_soundStr.IsResourceName() || !Owner.ActiveInScene)
            return;
        if (m_soundDelayTime > 0f)
            StartRoutine(PlayLater());
        else
            Play();
    }

    public void StopLoopSound()
    {
        if (!m_IsLoop)
            return;
        StopAllRoutines(); // a delayed loop that started after this would never stop
        Instance?.StopClip3D(m_soundSource);
    }

    /// <summary>Animation event: scales the volume of the music by the int, in percent, for as many seconds as the float says.</summary>
    public void OnAnimatorSetBGMScale(AnimationEvent clipEvent)
    {
        if (clipEvent.Text != CommonString.Null_Name)
            Instance?.SetBGMVolumeScale(clipEvent.Int / 100f, clipEvent.Float);
    }

    /// <summary>Animation event: plays the clip that its text names.</summary>
    public void onAnimatorSoundPlay2D(AnimationEvent clipEvent)
    {
        if (clipEvent.Text.IsResourceName())
            Instance?.SoundPlay2D(clipEvent.Text, m_soundSource);
    }

    protected override void OnCreate()
    {
        m_soundSource ??= Owner.Get<AudioSource>();
        if (m_isPlayOnAwake)
            PlaySound();
    }

    protected override void OnEnabled()
    {
        if (m_playOnEnable)
            PlaySound();
    }

    private IEnumerator PlayLater()
    {
        yield return Yielders.GetWaitForSeconds(m_soundDelayTime);
        Play();
    }

    private void Play()
    {
        if (!n_is3DSound)
            Instance?.SoundPlay2D(m_soundStr, m_soundSource);
        else if (m_IsLoop)
            Instance?.SoundPlay3D(m_soundStr, m_soundSource, mResType, m_priority, nIsLoop: true);
        else
            Instance?.SoundPlay3DOneShot(m_soundStr, m_soundSource, mResType, m_priority);
    }
}
