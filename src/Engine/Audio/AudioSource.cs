using System.Collections;
using System.Numerics;

namespace Engine;

/// <summary>
/// Sounds from where its object stands. It falls silent when it is disabled or its object inactive or gone, and then
/// refuses to play; nothing but its owner switches it on or off.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> voices = [];
    private AudioClip? clip;
    private Voice? own;

    /// <summary>Setting another clip ends the one that plays.</summary>
    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            clip = value;
            End(own);
        }
    }

    public float Volume { get; set; } = 1f;

    public float Pitch { get; set; } = 1f;

    public bool Loop { get; set; }

    /// <summary>0 sounds the same everywhere, 1 from its place in the scene.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>As loud as it gets up to here; from here on it fades with the distance.</summary>
    public float MinDistance { get; set; } = 25f;

    /// <summary>From here on it fades no further.</summary>
    public float MaxDistance { get; set; } = 75f;

    public bool IsPlaying => voices.Exists(static v => !v.IsPaused);

    private static SoundSystem Sounds => Game.Current.Sound;

    /// <summary>Plays a clip once at a point of the scene, on a source of its own.</summary>
    public static void PlayAt(AudioClip clip, Vector3 position, float volume = 1f)
    {
        var source = new SceneObject("One-shot sound") { Position = position }.Add<AudioSource>();
        (source.Clip, source.Volume, source.SpatialBlend) = (clip, volume, 1f);
        source.Play();
        source.StartRoutine(source.DestroyAfter(clip.Length));
    }

    /// <summary>Starts the clip from its beginning, or goes on where it was paused.</summary>
    public void Play()
    {
        if (own is { IsPaused: true })
        {
            Resume();
            return;
        }
        End(own);
        if (clip is not null)
            own = Start(clip, 1f, Loop);
    }

    /// <summary>Plays a clip beside whatever sounds here; the source's own clip stays as it is.</summary>
    public void PlayOneShot(AudioClip shot, float volume = 1f) => Start(shot, volume, loops: false);

    public void Stop()
    {
        while (voices.Count > 0)
            End(voices[^1]);
    }

    public void Pause() => SetPaused(true);

    /// <summary>Lets go on what was paused; a clip that has ended stays silent.</summary>
    public void Resume() => SetPaused(false);

    /// <summary>Takes the voices through a frame. False when none is left.</summary>
    internal bool Advance(float realSeconds, SceneObject? listener)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            if (!voice.IsPaused)
                voice.Position += realSeconds * voice.Pitch;
            if (voice.HasEnded)
                Remove(voice);
            else
                Place(voice, listener);
        }
        return voices.Count > 0;
    }

    protected internal override void OnDisabled() => Stop();

    private Voice? Start(AudioClip played, float volume, bool loops)
    {
        if (!IsRunning)
            return null;
        var voice = new Voice(played, volume, loops);
        voices.Add(voice);
        Place(voice, Sounds.ListenerObject);
        Sounds.Add(this);
        Sounds.Output?.Start(voice);
        return voice;
    }

    private void End(Voice? voice)
    {
        if (voice is null)
            return;
        Sounds.Output?.Stop(voice);
        Remove(voice);
    }

    private void Remove(Voice voice)
    {
        voices.Remove(voice);
        if (own == voice)
            own = null;
    }

    private void SetPaused(bool paused)
    {
        foreach (var voice in voices)
            voice.IsPaused = paused;
    }

    private void Place(Voice voice, SceneObject? ears)
    {
        var (loudness, side) = (1f, 0f);
        if (ears is not null && SpatialBlend > 0f)
        {
            var direction = Owner.Position - ears.Position;
            var distance = Math.Clamp(direction.Length(), MinDistance, Math.Max(MinDistance, MaxDistance));
            loudness = 1f + (MinDistance / distance - 1f) * SpatialBlend;
            side = Vector3.Dot(direction.Normalized(), ears.Right) * SpatialBlend;
        }
        loudness *= Math.Clamp(Volume, 0f, 1f) * voice.Volume;
        voice.Pitch = Pitch * voice.Detune;
        voice.Left = loudness * MathF.Min(1f, 1f - side);
        voice.Right = loudness * MathF.Min(1f, 1f + side);
    }

    private IEnumerator DestroyAfter(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        Game.Current.Objects.Destroy(Owner);
    }
}
