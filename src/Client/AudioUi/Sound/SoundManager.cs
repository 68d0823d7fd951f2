using System.Numerics;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>The player's sound settings, which it passes on to <see cref="SoundController"/>, and a background sound of its own.</summary>
public sealed class SoundManager : Manager
{
    private readonly Dictionary<string, AudioClip> sounds = [];
    private AudioSource source = null!;

    public float BgVolume
    {
        get;
        set
        {
            field = value;
            Controller?.BGMSetVolume(value);
            Controller?.BGMValueVolume = value;
        }
    } = 1f;

    public float EffectVolume
    {
        get;
        set
        {
            field = value;
            Controller?.EffectBGMSetVolume(value);
            Controller?.EffectVolume = value;
        }
    } = 1f;

    public bool BgIsOpen
    {
        get;
        set
        {
            field = value;
            Controller?.BGMIsOpen = value;
            if (value)
                Controller?.BGMReplay();
            else
                Controller?.BGMPause();
        }
    } = true;

    public bool EffectIsOpen
    {
        get;
        set
        {
            field = value;
            Controller?.EffectIsOpen = value;
            if (value)
                Controller?.EffectBGMReplay();
            else
                Controller?.EffectBGMPause();
        }
    } = true;

    private static SoundController? Controller => SoundController.Instance;

    public bool CanPlayBackSound() => Preferences.GetInt(AppConst.AppPrefix + "BackSound", 1) == 1;

    public bool CanPlaySoundEffect() => Preferences.GetInt(AppConst.AppPrefix + "SoundEffect", 1) == 1;

    /// <summary>Starts a looping background sound, or stops it.</summary>
    public void PlayBacksound(string name, bool canPlay)
    {
        var isPlaying = source.Clip is { } playing && name.Contains(playing.Name);
        if (canPlay)
        {
            if (!isPlaying)
                Start(LoadAudioClip(name));
            return;
        }
        source.Stop();
        if (isPlaying)
            Release(source.Clip!);
        source.Clip = null;
        Util.ClearMemory();
    }

    /// <summary>Plays a clip once at a position in the world, unless the player has switched off sound effects.</summary>
    public void Play(AudioClip clip, Vector3 position)
    {
        if (CanPlaySoundEffect())
            AudioSource.PlayAt(clip, position);
    }

    /// <summary>Loads a clip and caches it; null if there is none.</summary>
    public AudioClip? LoadAudioClip(string path)
    {
        if (sounds.TryGetValue(path, out var known) && known.Exists()) // false after all resources were unloaded
            return known;
        var clip = ResourceLoad.LoadResource<AudioClip>(path);
        if (clip is not null)
            sounds[path] = clip;
        return clip;
    }

    protected override void OnCreate() => source = Owner.GetOrAdd<AudioSource>();

    private void Start(AudioClip? clip)
    {
        (source.Clip, source.Loop) = (clip, true);
        source.Play();
    }

    /// <summary>Unloads a clip. It is loaded again when it is next needed.</summary>
    private void Release(AudioClip clip)
    {
        foreach (var (path, _) in sounds.Where(s => s.Value == clip).ToArray())
            sounds.Remove(path);
        ResourceLoad.UnloadResource(clip);
    }
}
