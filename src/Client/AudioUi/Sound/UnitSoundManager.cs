using Engine;
using static GameHost.SoundController;

namespace GameHost;

/// <summary>The sounds of a soldier. Events of his clips name the sound by their text and give its priority as their int.</summary>
public sealed class UnitSoundManager : Component
{
    /// <summary>Where the template names none, the one on its object.</summary>
    public AudioSource? m_soundSource;

    /// <summary>On his own source, so that it ends when he is interrupted.</summary>
    public void onAnimatorSoundPlay3D(AnimationEvent sent) =>
        ControllerFor(sent.Text)?.SoundPlay3D(sent.Text!, m_soundSource, eResType.Battle, sent.Int, nIsLoop: false);

    /// <summary>Plays to its end whatever becomes of him.</summary>
    public void onAnimatorSoundPlay3DShot(AnimationEvent sent) => onHitSoundPlay3D(sent.Text, sent.Int);

    public void onAnimatorSoundPlay2D(AnimationEvent sent) => ControllerFor(sent.Text)?.SoundPlay2D(sent.Text!, m_soundSource);

    public void onAnimatorSoundStop3D(AnimationEvent sent) => OnAnimatorSoundStop3D();

    public void onHitSoundPlay3D(string? soundStr, int nPriority) =>
        ControllerFor(soundStr)?.SoundPlay3DOneShot(soundStr!, m_soundSource, eResType.BattleCommon, nPriority);

    /// <summary>Ends his own sound, whichever skill it was for.</summary>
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

    /// <summary>Null when nothing is to be played: a model outside the battle is silent.</summary>
    private SoundController? ControllerFor(string? sound) => Enabled && sound.IsResourceName() ? Instance : null;
}
