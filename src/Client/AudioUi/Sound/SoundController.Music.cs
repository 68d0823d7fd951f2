using System.Collections;
using Engine;

namespace GameHost;

/// <summary>The music, and a second layer under it that counts as an effect: the noise of the city.</summary>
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

    /// <summary>The volume that the music had before it was scaled.</summary>
    private float unscaledVolume;

    /// <summary>The scales that will undo themselves, and have not yet.</summary>
    private int timedScales;

    /// <summary>The music that plays, or played last.</summary>
    public AudioClip? mBGMResource;

    /// <summary>What <see cref="EffectBGMPlay()"/> plays. Only the scripts set it.</summary>
    public AudioClip? mEffectBGMResource;

    private AudioSource? BGMAudioSource { get => field.Exists() ? field : null; set; }

    private AudioSource? EffectBGMSource { get => field.Exists() ? field : null; set; }

    /// <summary>A scene has loaded: each has its music.</summary>
    public void onSceneInitFinish(int mapID)
    {
        if (!SceneMusic.TryGetValue(mapID, out var scene))
            return;
        BGMPlay(scene.Music, eResType.BGM);
        EffectBGMPlay(scene.Effect, eResType.BGM);
    }

    /// <summary>Cuts over to other music. Where there is none of that name, the old plays on.</summary>
    public void BGMPlay(string? bgmname, eResType type)
    {
        if (bgmname is null || GetAudioClip(bgmname, type) is not { } clip)
            return;
        if (clip == mBGMResource)
            BGMReplay();
        else
            StartMusic(clip, BGMValueVolume);
    }

    /// <summary>Starts the last music from its beginning.</summary>
    public void BGMPlay() => StartMusic(mBGMResource, Settings?.BgVolume ?? BGMValueVolume);

    /// <summary>Plays the music again, or on from where it was paused, if the player wants to hear it.</summary>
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

    /// <summary>Changes nothing while there is no music.</summary>
    public void BGMSetVolume(float volume) => BGMAudioSource?.Volume = BGMValueVolume = unscaledVolume = volume;

    /// <summary>Makes the music softer or louder, for <paramref name="nReTime"/> seconds or until <see cref="ReBGMVolumeScale"/>.</summary>
    public void SetBGMVolumeScale(float nScale, float nReTime)
    {
        if (BGMAudioSource is not { } music)
            return;
        if (timedScales == 0)
            unscaledVolume = music.Volume;
        music.Volume *= nScale;
        if (nReTime > 0f)
            StartRoutine(RestoreVolume(nReTime));
    }

    public void ReBGMVolumeScale() => BGMAudioSource?.Volume = unscaledVolume;

    /// <summary>The effect music before it ends, also where there is none of this name.</summary>
    public void EffectBGMPlay(string? bgmname, eResType type) => StartEffectMusic(Find(bgmname, type), loops: true);

    public void EffectBGMPlayOnce(string? bgmname, eResType type) => StartEffectMusic(Find(bgmname, type), loops: false);

    public void EffectBGMPlay() => StartEffectMusic(mEffectBGMResource, loops: true);

    public void EffectBGMReplay() => EffectBGMSource?.Play();

    public void EffectBGMPause() => EffectBGMSource?.Pause();

    public void EffectBGMStop() => Remove(EffectBGMSource?.Owner);

    /// <summary>Changes nothing while there is no effect music.</summary>
    public void EffectBGMSetVolume(float volume) => EffectBGMSource?.Volume = EffectVolume = volume;

    /// <summary>Ends a channel by the name of its object.</summary>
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

    /// <summary>A channel that the player has switched off stands ready, paused.</summary>
    private AudioSource? StartChannel(string name, AudioClip? clip, float volume, bool loops, bool isOpen)
    {
        if (clip is null)
            return null;
        var source = NewSource(name);
        (source.Clip, source.Volume, source.Loop) = (clip, volume, loops);
        source.Play();
        if (!isOpen)
            source.Pause();
        return source;
    }

    private IEnumerator RestoreVolume(float seconds)
    {
        timedScales++;
        yield return Yielders.GetWaitForSeconds(seconds);
        timedScales--;
        ReBGMVolumeScale();
    }

    /// <summary>What a battle has made softer for a time does not stay so after it.</summary>
    private void EndDucking()
    {
        StopAllRoutines();
        if (timedScales > 0)
            ReBGMVolumeScale();
        timedScales = 0;
    }
}
