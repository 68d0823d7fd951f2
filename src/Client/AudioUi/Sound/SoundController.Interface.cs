using Engine;
using ResManager;

namespace GameHost;

/// <summary>The sounds of the screens, each on a source of its own, and the voices of the corps, who share one.</summary>
public sealed partial class SoundController
{
    private const string VoiceChannel = "CorpsVoice";

    /// <summary>By address; also those where nothing was found.</summary>
    private readonly Dictionary<string, AudioClip?> corpsVoiceList = [];

    /// <summary>By address, and that of the voices under "CorpsVoice".</summary>
    public Dictionary<string, AudioSource> mUIVoiceDic = [];

    /// <summary>With <paramref name="isOneShot"/> it sounds beside its earlier plays, otherwise in their place.</summary>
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
        if (!corpsVoiceList.TryGetValue(address, out var clip))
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
