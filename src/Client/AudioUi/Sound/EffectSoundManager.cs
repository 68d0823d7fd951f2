using System.Collections;
using Engine;
using static GameHost.SoundController;

namespace GameHost;

/// <summary>The one sound of an effect or a projectile, as its template describes it.</summary>
public sealed class EffectSoundManager : Component
{
    /// <summary>The clip; "null" for none.</summary>
    public string m_soundStr = "";

    /// <summary>Where the template names none, the one on its object.</summary>
    public AudioSource? m_soundSource;

    /// <summary>Seconds of game time after the start of the effect.</summary>
    public float m_soundDelayTime;

    /// <summary>Goes on, and with the object, until <see cref="StopLoopSound"/>.</summary>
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
        StopAllRoutines(); // a loop that began after its end would never stop
        Instance?.StopClip3D(m_soundSource);
    }

    /// <summary>An event of its clip: the music goes to so many percent as the int says, for the seconds of the float.</summary>
    public void OnAnimatorSetBGMScale(AnimationEvent sent)
    {
        if (sent.Text != CommonString.Null_Name)
            Instance?.SetBGMVolumeScale(sent.Int / 100f, sent.Float);
    }

    /// <summary>An event of its clip, whose text is the sound.</summary>
    public void onAnimatorSoundPlay2D(AnimationEvent sent)
    {
        if (sent.Text.IsResourceName())
            Instance?.SoundPlay2D(sent.Text, m_soundSource);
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
