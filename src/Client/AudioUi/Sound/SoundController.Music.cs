using System.Collections;
using Engine;

namespace GameHost;

/// <summary>The music, and a second layer that counts as an effect: the background noise of the city.</summary>
public sealed partial class SoundController
{
    private const string LoopingEffectMusic = "EffectLoopSound";

    private static readonly Dictionary<int, (string Music, string? Effect)> SceneMusic = new()
    {
        [1] = ("battleBGM", null),
        [2] = ("dnfBGM", null),
        [3] = ("slgMapBGM", null),
        [4] = ("mainCityBGM", "mainCityEffectBGM"),
    };

    /// <summary>Volume of the music without the temporary changes, such as its reduction in battles.</summary>
    private float unscaledVolume;

    /// <summary>Number of temporary changes of the music's volume whose time is not over yet.</summary>
    private int activeVolumeChanges;

    /// <summary>The music that is playing, or was played last.</summary>
    public AudioClip? mBGMResource;

    /// <summary>The clip for <see cref="EffectBGMPlay()"/>. Only set by scripts.</summary>
    public AudioClip? mEffectBGMResource;

    private AudioSource? BGMAudioSource { get => field.Exists() ? field : null; set; }

    private AudioSource? EffectBGMSource { get => field.Exists() ? field : null; set; }

    /// <summary>Plays the music of the scene that has been loaded.</summary>
    public void onSceneInitFinish(int mapID)
    {
        if (!SceneMusic.TryGetValue(mapID, out var scene))
            return;
        BGMPlay(scene.Music, eResType.BGM);
        EffectBGMPlay(scene.Effect, eResType.BGM);
    }

    /// <summary>Switches to other music. The current music continues if there is no clip with this name.</summary>
    public void BGMPlay(string? bgmname, eResType type)
    {
        if (bgmname is null || GetAudioClip(bgmname, type) is not { } clip)
            return;
        if (clip == mBGMResource)
            BGMReplay();
        else
            StartMusic(clip, BGMValueVolume);
    }

    /// <summary>Starts the last music from the beginning.</summary>
    public void BGMPlay() => StartMusic(mBGMResource, Settings?.BgVolume ?? BGMValueVolume);

    /// <summary>Restarts the music, or resumes it if it was paused, unless the player has switched it off.</summary>
    public void BGMReplay()
    {
        if (!BGMIsOpen || BGMValueVolume <= SilenceThreshold)
            return;
        if (BGMAudioSource is null)
            BGMPlay();
        else
            BGMAudioSource.Play();
    }

    public void BGMPause() => BGMAudioSource?.Pause();

    public void BGMStop() => Remove(BGMAudioSource?.Owner);

    /// <summary>Has no effect while there is no music.</summary>
    public void BGMSetVolume(float volume) => BGMAudioSource?.Volume = BGMValueVolume = unscaledVolume = volume;

    /// <summary>Scales the volume of the music, for <paramref name="nReTime"/> seconds or until <see cref="ReBGMVolumeScale"/>.</summary>
    public void SetBGMVolumeScale(float nScale, float nReTime)
    {
        if (BGMAudioSource is not { } music)
            return;
        if (activeVolumeChanges == 0)
            unscaledVolume = music.Volume;
        music.Volume *= nScale;
        if (nReTime > 0f)
            StartRoutine(RestoreVolume(nReTime));
    }

    public void ReBGMVolumeScale() => BGMAudioSource?.Volume = unscaledVolume;

    /// <summary>Replaces the effect music. The current clip ends even if there is no clip with this name.</summary>
    public void EffectBGMPlay(string? bgmname, eResType type) => StartEffectMusic(Find(bgmname, type), loops: true);

    public void EffectBGMPlayOnce(string? bgmname, eResType type) => StartEffectMusic(Find(bgmname, type), loops: false);

    public void EffectBGMPlay() => StartEffectMusic(mEffectBGMResource, loops: true);

    public void EffectBGMReplay() => EffectBGMSource?.Play();

    public void EffectBGMPause() => EffectBGMSource?.Pause();

    public void EffectBGMStop() => Remove(EffectBGMSource?.Owner);

    /// <summary>Stops all music, so that there is none until the next scene has been loaded.</summary>
    internal void EndMusic()
    {
        BGMStop();
        EffectBGMStop();
        mBGMResource = null;
    }

    /// <summary>Has no effect while there is no effect music.</summary>
    public void EffectBGMSetVolume(float volume) => EffectBGMSource?.Volume = EffectVolume = volume;

    /// <summary>Stops a channel, given the name of its object.</summary>
    public void SoundStop(string audioname) => Remove(audioname.Length > 0 ? Owner.Child(audioname) : null);

    private static void Remove(SceneObject? channel) => Game.Current.Objects.Destroy(channel);

    private AudioClip? Find(string? name, eResType type) => name is null ? null : GetAudioClip(name, type);

    private void StartMusic(AudioClip? clip, float volume)
    {
        BGMStop();
        mBGMResource = clip;
        BGMAudioSource = StartChannel("LoopSound", clip, volume, loops: true, BGMIsOpen);
    }

    private void StartEffectMusic(AudioClip? clip, bool loops)
    {
        EffectBGMStop();
        EffectBGMSource = StartChannel(loops ? LoopingEffectMusic : "EffectBGMSound", clip, EffectVolume, loops, EffectIsOpen);
    }

    /// <summary>
    /// Creates an audio source that plays the clip; null without a clip. If the player has switched this kind of sound off
    /// (<paramref name="isOpen"/> is false), the source is paused until it is switched on.
    /// </summary>
    private AudioSource? StartChannel(string name, AudioClip? clip, float volume, bool loops, bool isOpen)
    {
        if (clip is null)
            return null;
        var source = NewSource(name);
        source.Clip = clip;
        source.Volume = volume;
        source.Loop = loops;
        source.Play();
        if (!isOpen)
            source.Pause();
        return source;
    }

    private IEnumerator RestoreVolume(float seconds)
    {
        activeVolumeChanges++;
        yield return Yielders.GetWaitForSeconds(seconds);
        activeVolumeChanges--;
        ReBGMVolumeScale();
    }

    /// <summary>Ends the temporary reduction of the music's volume in a battle.</summary>
    private void EndDucking()
    {
        StopAllRoutines();
        if (activeVolumeChanges > 0)
            ReBGMVolumeScale();
        activeVolumeChanges = 0;
    }
}
