using Engine;
using ResManager;

namespace GameHost;

/// <summary>The sounds of the screens, each with a source of its own, and the voices of the corps, which share one.</summary>
public sealed partial class SoundController
{
    private const string VoiceChannel = "CorpsVoice";

    /// <summary>The loaded clips by address.</summary>
    private readonly Dictionary<string, AudioClip?> corpsVoiceList = [];

    /// <summary>The sources by the address of their clip. The source for voices is stored under "CorpsVoice".</summary>
    public Dictionary<string, AudioSource> mUIVoiceDic = [];

    /// <summary>Plays a clip. Earlier plays of it continue if <paramref name="isOneShot"/> is set, and are cut off otherwise.</summary>
    public void PlayUISound(string ResAddr, bool isOneShot) => PlayOn(ResAddr, "UISound", ResAddr, isOneShot);

    /// <inheritdoc cref="PlayUISound"/>
    public void PlayCorpsVoice(string ResAddr, bool isOneShot) => PlayOn(VoiceChannel, VoiceChannel, ResAddr, isOneShot);

    public void StopUISound(string ResAddr) => mUIVoiceDic.GetValueOrDefault(ResAddr)?.Stop();

    public void StopAllUISound()
    {
        foreach (var source in mUIVoiceDic.Values)
            source.Stop();
    }

    private void PlayOn(string channel, string objectName, string address, bool isOneShot)
    {
        if (ResourceLoad.CheckIsInBasicLevel())
            return;
        if (!corpsVoiceList.TryGetValue(address, out var clip) || !clip.Exists()) // false after all resources were unloaded
            corpsVoiceList[address] = clip = ResourceLoad.LoadResource<AudioClip>(address);
        if (clip is null)
            return;
        if (!mUIVoiceDic.TryGetValue(channel, out var source) || source.IsDestroyed)
            mUIVoiceDic[channel] = source = NewSource(objectName);
        source.Volume = EffectIsOpen ? EffectVolume : 0f;
        if (isOneShot)
        {
            source.PlayOneShot(clip);
            return;
        }
        source.Clip = clip;
        source.Play();
    }
}
