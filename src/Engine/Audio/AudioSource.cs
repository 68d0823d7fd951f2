using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>
/// Plays sounds at the position of its object. Sounds stop when the component or its object is disabled or destroyed, and cannot be started
/// until it is enabled again.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<PlayingSound> playingSounds = [];
    private AudioClip? clip;
    private PlayingSound? mainVoice;

    /// <summary>The clip that <see cref="Play"/> plays. Setting a different clip stops the current one.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            clip = value;
            End(mainVoice);
        }
    }

    public float Volume { get; set; } = 1f;

    public float Pitch { get; set; } = 1f;

    public bool Loop { get; set; }

    /// <summary>
    /// How much the sound depends on the position of the object, from 0 (equally loud everywhere) to 1 (distance and direction from the
    /// listener count fully).
    /// </summary>
    public float SpatialBlend { get; set; }

    /// <summary>Distance from the listener up to which the sound has full volume. The volume decreases beyond it.</summary>
    public float MinDistance { get; set; } = 25f;

    /// <summary>Distance from the listener beyond which the volume does not decrease any further.</summary>
    public float MaxDistance { get; set; } = 75f;

    public bool IsPlaying => playingSounds.Exists(static v => !v.IsPaused);

    private static SoundSystem Sounds => Game.Current.Sound;

    /// <summary>Plays a clip once at a position in the scene. Creates a temporary object for it, which is destroyed afterwards.</summary>
    public static void PlayAt(AudioClip clip, Vector3 position, float volume = 1f)
    {
        var source = new SceneObject("One-shot sound") { Position = position }.Add<AudioSource>();
        source.Clip = clip;
        source.Volume = volume;
        source.SpatialBlend = 1f;
        source.Play();
        source.StartRoutine(source.DestroyAfter(clip.Length));
    }

    /// <summary>Plays the clip from the beginning, or resumes it if it was paused.</summary>
    public void Play()
    {
        if (mainVoice is { IsPaused: true })
        {
            Resume();
            return;
        }
        End(mainVoice);
        if (clip is not null)
            mainVoice = Start(clip, 1f, Loop);
    }

    /// <summary>Plays a clip once, in addition to the sounds that this source is already playing.</summary>
    public void PlayOneShot(AudioClip shot, float volume = 1f) => Start(shot, volume, loops: false);

    public void Stop()
    {
        while (playingSounds.Count > 0)
            End(playingSounds[^1]);
    }

    public void Pause() => SetPaused(true);

    /// <summary>Resumes paused sounds; a clip that has ended stays silent.</summary>
    public void Resume() => SetPaused(false);

    /// <summary>
    /// Advances all sounds of this source by the time of one frame: removes those that have
    /// ended, and updates the pitch and volume of the others. Returns false if none is left.
    /// </summary>
    internal bool Advance(float realSeconds, SceneObject? listener)
    {
        for (var i = playingSounds.Count - 1; i >= 0; i--)
        {
            var playingSound = playingSounds[i];
            if (!playingSound.IsPaused)
                playingSound.Position += realSeconds * playingSound.Pitch;
            if (playingSound.HasEnded)
                Remove(playingSound);
            else
                UpdateVoice(playingSound, listener);
        }
        return playingSounds.Count > 0;
    }

    protected internal override void OnDisabled() => Stop();

    private PlayingSound? Start(AudioClip played, float volume, bool loops)
    {
        if (!IsRunning)
            return null;
        var playingSound = new PlayingSound(played, volume, loops);
        playingSounds.Add(playingSound);
        UpdateVoice(playingSound, Sounds.ListenerObject);
        Sounds.Add(this);
        Sounds.Output?.Start(playingSound);
        return playingSound;
    }

    private void End(PlayingSound? playingSound)
    {
        if (playingSound is null)
            return;
        Sounds.Output?.Stop(playingSound);
        Remove(playingSound);
    }

    private void Remove(PlayingSound playingSound)
    {
        playingSounds.Remove(playingSound);
        if (mainVoice == playingSound)
            mainVoice = null;
    }

    private void SetPaused(bool paused)
    {
        foreach (var playingSound in playingSounds)
            playingSound.IsPaused = paused;
    }

    /// <summary>
    /// Recalculates the pitch of a playing sound, and the volume of its left and right channels from the positions of source and listener.
    /// </summary>
    private void UpdateVoice(PlayingSound playingSound, SceneObject? listener)
    {
        var (loudness, side) = (1f, 0f);
        if (listener is not null && SpatialBlend > 0f)
        {
            var direction = Owner.Position - listener.Position;
            var distance = Math.Clamp(direction.Length(), MinDistance, Math.Max(MinDistance, MaxDistance));
            loudness = 1f + (MinDistance / distance - 1f) * SpatialBlend;
            side = Vector3.Dot(direction.Normalized(), listener.Right) * SpatialBlend;
        }
        loudness *= Math.Clamp(Volume, 0f, 1f) * playingSound.Volume;
        playingSound.Pitch = Pitch * playingSound.Detune;
        playingSound.Left = loudness * MathF.Min(1f, 1f - side);
        playingSound.Right = loudness * MathF.Min(1f, 1f + side);
    }

    private IEnumerator DestroyAfter(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        Game.Current.Objects.Destroy(Owner);
    }
}
