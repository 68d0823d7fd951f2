using Engine;

namespace GameHost;

/// <summary>The sounds of a battle. Requests that exceed the limits are silently dropped.</summary>
public sealed partial class SoundController
{
    /// <summary>Spatial blend of sounds on the battlefield: half positional, half the same everywhere.</summary>
    private const float HalfSpatialBlend = 0.5f;

    private const float NearDistance = 25f, FarDistance = 75f;

    /// <summary>Pool of audio sources that play short sounds in a battle. A source is in use while it is enabled.</summary>
    private readonly List<AudioSource> shortSounds = [];

    private readonly List<AudioDataStruct> playingSounds = new(2 * BattleSoundLimiter.MaxTotal);

    /// <summary>
    /// Decides which battle sounds may start, to limit their number. Null from the end of a battle until the next is prepared.
    /// </summary>
    private BattleSoundLimiter? limiter = new();

    private AudioSource? lastAudioSource;

    /// <summary>Parent of the sources for short sounds.</summary>
    public SceneObject? mAudioResourceObj;

    private bool AreEffectsAudible => EffectIsOpen && EffectVolume > SilenceThreshold;

    /// <summary>Prepares a battle, so that nothing needs to be created during the fight.</summary>
    public void InitBattleSoundData()
    {
        ApplySettings();
        limiter ??= new BattleSoundLimiter();
        if (!mAudioResourceObj.Exists())
            mAudioResourceObj = new SceneObject("AudioResourceObj", Owner);
        while (shortSounds.Count < BattleSoundLimiter.MaxTotal)
        {
            shortSounds.Add(new SceneObject("OneShotSoundObj", mAudioResourceObj).Add<AudioSource>());
            shortSounds[^1].Enabled = false;
        }
    }

    /// <summary>Plays a clip to its end at the current position of <paramref name="soundSource"/>.</summary>
    public void SoundPlay3DOneShot(string audioname, AudioSource? soundSource, eResType type, int nPriority)
    {
        if (!soundSource.Exists() || FindPlayableClip(audioname, type, nPriority) is not { } clip)
            return;
        if (shortSounds.Find(static source => !source.Enabled) is not { } free)
            return;
        free.Enabled = true;
        free.Owner.Position = soundSource.Owner.Position;
        lastAudioSource = soundSource;
        Play(new AudioDataStruct(free, audioname, nPriority, EndTimeOf(clip), IsPooled: true), clip, loops: false);
    }

    /// <summary>
    /// Plays a clip on the source itself, replacing its current clip. It counts against the limits until it is stopped or replaced.
    /// </summary>
    public void SoundPlay3D(string audioname, AudioSource? soundSource, eResType type, int nPriority, bool nIsLoop)
    {
        if (mAudioResourceObj is null || !soundSource.Exists() || FindPlayableClip(audioname, type, nPriority) is not { } clip)
            return;
        StopClip3D(lastAudioSource = soundSource);
        Play(new AudioDataStruct(soundSource, audioname, nPriority, float.PositiveInfinity), clip, nIsLoop);
    }

    /// <summary>Plays a clip that sounds the same from every position.</summary>
    public void SoundPlay2D(string audioname, AudioSource? source)
    {
        if (!AreEffectsAudible || !source.Exists() || limiter?.CanPlay(audioname) == false)
            return;
        if (GetAudioClip(audioname, eResType.Battle) is { } clip)
            Play(new AudioDataStruct(source, audioname, Priority: null, EndTimeOf(clip)), clip, loops: false);
    }

    /// <summary>Stops the positional sound that this source is playing, if any.</summary>
    public void StopClip3D(AudioSource? source, bool nflat = false)
    {
        for (var i = playingSounds.Count - 1; i >= 0; i--)
            if (playingSounds[i].Source == source && !playingSounds[i].Is2D)
                Release(i);
    }

    /// <summary>Pauses the source that last requested a positional sound, whatever it is playing.</summary>
    public void SoundPause(string audioname) => lastAudioSource?.Pause();

    /// <summary>Pauses or resumes the sounds of the battle. Sounds that had already ended stay silent.</summary>
    public void SoundAllPause(bool nIsPause)
    {
        foreach (var sound in playingSounds)
        {
            if (nIsPause)
                sound.Source.Pause();
            else
                sound.Source.Resume();
        }
    }

    /// <summary>Stops the sounds of the battle and unloads its clips. The music continues.</summary>
    public void GameOverStop()
    {
        EndDucking();
        for (var i = playingSounds.Count - 1; i >= 0; i--)
            Release(i);
        limiter = null;
        shortSounds.ForEach(source => Game.Current.Objects.Destroy(source.Owner));
        shortSounds.Clear();
        UnloadClips();
    }

    protected override void OnFrame()
    {
        for (var i = playingSounds.Count - 1; i >= 0; i--)
            if (Time.Now >= playingSounds[i].EndsAt || playingSounds[i].Source.IsDestroyed)
                Release(i);
    }

    /// <summary>
    /// Returns the game time at which a clip that starts now will end. Game time stops in a pause, like the sound. The game's speed is
    /// taken into account, because it does not change the length of the sound.
    /// </summary>
    private static float EndTimeOf(AudioClip clip) => Time.Now + clip.Length * Time.Scale;

    private AudioClip? FindPlayableClip(string name, eResType type, int priority)
    {
        if (!AreEffectsAudible || limiter?.CanPlay(name, priority) != true || GetAudioClip(name, type) is not { } clip)
            return null;
        limiter.MarkPlayed(name);
        return clip;
    }

    private void Play(AudioDataStruct sound, AudioClip clip, bool loops)
    {
        var source = sound.Source;
        source.Clip = clip;
        source.Loop = loops;
        source.Volume = EffectVolume;
        source.Pitch = 1f;
        source.SpatialBlend = sound.Is2D ? 0f : HalfSpatialBlend;
        source.MinDistance = NearDistance;
        source.MaxDistance = FarDistance;
        source.Play();
        playingSounds.Add(sound);
        limiter?.Count(sound.Clip, sound.Priority, 1);
    }

    private void Release(int index)
    {
        var sound = playingSounds[index];
        playingSounds.RemoveAt(index);
        limiter?.Count(sound.Clip, sound.Priority, -1);
        if (!sound.Is2D)
            sound.Source.Clip = null;
        if (sound.IsPooled)
            sound.Source.Enabled = false;
    }

    /// <summary>A playing sound that counts against the limits. Non-positional sounds have no priority.</summary>
    private readonly record struct AudioDataStruct(AudioSource Source, string Clip, int? Priority, float EndsAt, bool IsPooled = false)
    {
        public bool Is2D => Priority is null;
    }
}
