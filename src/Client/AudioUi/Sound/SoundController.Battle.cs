using Engine;

namespace GameHost;

/// <summary>The sounds of a battle. A request that is beyond the limits is dropped without a word.</summary>
public sealed partial class SoundController
{
    /// <summary>A sound on the field is heard half from its place and half from everywhere.</summary>
    private const float HalfPlaced = 0.5f;

    private const float NearDistance = 25f, FarDistance = 75f;

    /// <summary>The sources for short sounds. One is in use while it is enabled.</summary>
    private readonly List<AudioSource> shortSounds = [];

    private readonly List<AudioDataStruct> sounding = new(2 * SoundLimits.Total);

    /// <summary>Null from the end of one battle until the next is prepared.</summary>
    private SoundLimits? limits = new();

    private AudioSource? lastAudioSource;

    /// <summary>Holds the sources for short sounds.</summary>
    public SceneObject? mAudioResourceObj;

    private bool AreEffectsHeard => EffectIsOpen && EffectVolume > Silence;

    /// <summary>Gets ready for a battle, so that the fight need not make anything.</summary>
    public void InitBattleSoundData()
    {
        TakeSettings();
        limits ??= new SoundLimits();
        if (!mAudioResourceObj.Exists())
            mAudioResourceObj = new SceneObject("AudioResourceObj", Owner);
        while (shortSounds.Count < SoundLimits.Total)
        {
            shortSounds.Add(new SceneObject("OneShotSoundObj", mAudioResourceObj).Add<AudioSource>());
            shortSounds[^1].Enabled = false;
        }
    }

    /// <summary>Plays a clip to its end at the place where <paramref name="soundSource"/> is now.</summary>
    public void SoundPlay3DOneShot(string audioname, AudioSource? soundSource, eResType type, int nPriority)
    {
        if (!soundSource.Exists() || Admit(audioname, type, nPriority) is not { } clip)
            return;
        if (shortSounds.Find(static source => !source.Enabled) is not { } free)
            return;
        (free.Enabled, free.Owner.Position, lastAudioSource) = (true, soundSource.Owner.Position, soundSource);
        Play(new AudioDataStruct(free, audioname, nPriority, EndOf(clip), IsPooled: true), clip, loops: false);
    }

    /// <summary>Plays a clip on the source itself, in place of what that played. It counts until it is stopped or replaced.</summary>
    public void SoundPlay3D(string audioname, AudioSource? soundSource, eResType type, int nPriority, bool nIsLoop)
    {
        if (mAudioResourceObj is null || !soundSource.Exists() || Admit(audioname, type, nPriority) is not { } clip)
            return;
        StopClip3D(lastAudioSource = soundSource);
        Play(new AudioDataStruct(soundSource, audioname, nPriority, float.PositiveInfinity), clip, nIsLoop);
    }

    /// <summary>Plays a clip that is heard the same everywhere.</summary>
    public void SoundPlay2D(string audioname, AudioSource? source)
    {
        if (!AreEffectsHeard || !source.Exists() || limits?.Admits(audioname) == false)
            return;
        if (GetAudioClip(audioname, eResType.Battle) is { } clip)
            Play(new AudioDataStruct(source, audioname, Priority: null, EndOf(clip)), clip, loops: false);
    }

    /// <summary>Ends the sound on the field that this source plays, if it plays one.</summary>
    public void StopClip3D(AudioSource? source, bool nflat = false)
    {
        for (var i = sounding.Count - 1; i >= 0; i--)
            if (sounding[i].Source == source && !sounding[i].IsFlat)
                Release(i);
    }

    /// <summary>Pauses the source that last asked for a sound on the field, whatever it plays.</summary>
    public void SoundPause(string audioname) => lastAudioSource?.Pause();

    /// <summary>Holds the sounds of the battle, or lets them go on; those that had ended stay silent.</summary>
    public void SoundAllPause(bool nIsPause)
    {
        foreach (var sound in sounding)
        {
            if (nIsPause)
                sound.Source.Pause();
            else
                sound.Source.Resume();
        }
    }

    /// <summary>Ends the battle's sounds and lets its clips go. The music plays on.</summary>
    public void GameOverStop()
    {
        EndDucking();
        for (var i = sounding.Count - 1; i >= 0; i--)
            Release(i);
        limits = null;
        shortSounds.ForEach(source => Game.Current.Objects.Destroy(source.Owner));
        shortSounds.Clear();
        UnloadClips();
    }

    protected override void OnFrame()
    {
        for (var i = sounding.Count - 1; i >= 0; i--)
            if (Time.Now >= sounding[i].EndsAt || sounding[i].Source.IsDestroyed)
                Release(i);
    }

    /// <summary>In game time, which stands still with the sound in a pause; the sound itself does not hurry when the game does.</summary>
    private static float EndOf(AudioClip clip) => Time.Now + clip.Length * Time.Scale;

    private AudioClip? Admit(string name, eResType type, int priority)
    {
        if (!AreEffectsHeard || limits?.Admits(name, priority) != true || GetAudioClip(name, type) is not { } clip)
            return null;
        limits.Mark(name);
        return clip;
    }

    private void Play(AudioDataStruct sound, AudioClip clip, bool loops)
    {
        var source = sound.Source;
        (source.Clip, source.Loop, source.Volume, source.Pitch) = (clip, loops, EffectVolume, 1f);
        (source.SpatialBlend, source.MinDistance, source.MaxDistance) = (sound.IsFlat ? 0f : HalfPlaced, NearDistance, FarDistance);
        source.Play();
        sounding.Add(sound);
        limits?.Count(sound.Clip, sound.Priority, 1);
    }

    private void Release(int index)
    {
        var sound = sounding[index];
        sounding.RemoveAt(index);
        limits?.Count(sound.Clip, sound.Priority, -1);
        if (!sound.IsFlat)
            sound.Source.Clip = null;
        if (sound.IsPooled)
            sound.Source.Enabled = false;
    }

    /// <summary>A sound that counts against the limits. A flat one has no priority.</summary>
    private readonly record struct AudioDataStruct(AudioSource Source, string Clip, int? Priority, float EndsAt, bool IsPooled = false)
    {
        public bool IsFlat => Priority is null;
    }
}
