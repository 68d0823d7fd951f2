using Engine;
using ResManager;

namespace GameHost;

/// <summary>
/// Plays all that is heard: the sounds of a battle, the music, and the sounds of the screens. It lives for the whole run.
/// </summary>
public sealed partial class SoundController : Component
{
    public const string ResourcePath = "Audio/BattleAudio/Unit/";
    public const string CommonResourcePath = "Audio/BattleAudio/Common/";
    public const string ArtifactResourcePath = "Audio/BattleAudio/Artifact/";
    public const string BGMResourcePath = "Audio/BGM/";
    public const string StreamingAssetsPath = "";

    /// <summary>A volume up to this is silence.</summary>
    private const float SilenceThreshold = 0.000001f;

    private static readonly PerGame<SoundController> Current =
        new(() => new SceneObject("SoundControllerObj") { SurvivesSceneLoads = true }.Add<SoundController>());

    /// <summary>The clips of the battle, by their own names.</summary>
    private readonly Dictionary<string, AudioClip> audioClipDic = [];

    /// <summary>The paths that were loaded for this battle, also those where nothing was found.</summary>
    private readonly HashSet<string> audioResourceFlagDic = [];

    /// <summary>Kept for the scripts; it changes nothing.</summary>
    public eSecenceResType mSecenceResType;

    /// <inheritdoc cref="mSecenceResType"/>
    public bool mIsCreateSoundObj;

    /// <summary>Where a clip is looked for.</summary>
    public enum eResType { UI, Battle, BattleCommon, Artifact, BGM }

    public enum eSecenceResType { ENone, EBattle, EMainCity, EDNF }

    /// <summary>Made when it is first asked for; null once the game is ending.</summary>
    public static SoundController? Instance =>
        Game.Running is { Application.HasQuit: false } && Current.Value is { IsDestroyed: false } running ? running : null;

    // The player's settings, as SoundManager hands them on. Writing them touches nothing that is playing.
    public float BGMValueVolume { get; set; }

    public bool BGMIsOpen { get; set; }

    public float EffectVolume { get; set; }

    public bool EffectIsOpen { get; set; }

    private static SoundManager? Settings => LuaHelper.GetSoundManager() as SoundManager;

    /// <summary>Older scripts ask for it. The battle's clips can be played as soon as they are loaded.</summary>
    public void SetBattleFightReady(bool flag) { }

    /// <summary>Loads all clips of a folder for this battle.</summary>
    public void LoadAudioResource(string audioPath)
    {
        if (!NeedsLoading(audioPath))
            return;
        foreach (var clip in ResourceLoad.LoadAllAssetInDir<AudioClip>(audioPath))
            CacheClip(clip);
    }

    /// <summary>Loads one clip for this battle. It is played by its own name, whatever <paramref name="name"/> says.</summary>
    public void LoadAudioResource(string name, string path)
    {
        if (NeedsLoading(path) && ResourceLoad.LoadResource<AudioClip>(path) is { } clip)
            CacheClip(clip);
    }

    internal void CacheClip(AudioClip clip)
    {
        ResourceLoad.UnloadResource(audioClipDic.GetValueOrDefault(clip.Name));
        audioClipDic[clip.Name] = clip;
    }

    protected override void OnCreate()
    {
        ApplySettings();
        Zaro.Event.registerIn(nameof(onSceneInitFinish), this, nameof(onSceneInitFinish));
    }

    protected override void OnDestroyed()
    {
        Log.Info("SoundController Destroy!!!");
        Zaro.Event.deregisterIn(this);
    }

    private void ApplySettings()
    {
        if (Settings is { } set)
            (BGMIsOpen, BGMValueVolume, EffectIsOpen, EffectVolume) = (set.BgIsOpen, set.BgVolume, set.EffectIsOpen, set.EffectVolume);
    }

    private bool NeedsLoading(string path) => !ResourceLoad.CheckIsInBasicLevel() && audioResourceFlagDic.Add(path);

    private AudioClip? GetAudioClip(string name, eResType type)
    {
        if (type == eResType.UI)
            return null;
        if (audioClipDic.TryGetValue(name, out var clip))
            return clip;
        if (type == eResType.BGM)
            return ResourceLoad.CheckIsInBasicLevel() ? null : ResourceLoad.LoadResource<AudioClip>(BGMResourcePath + name);
        if (type != eResType.BattleCommon && audioClipDic.Count > 0)
            Log.Warning($"GetAudioClip == null, name = {name}");
        return null;
    }

    private void UnloadClips()
    {
        foreach (var clip in audioClipDic.Values)
            ResourceLoad.UnloadResource(clip);
        audioClipDic.Clear();
        audioResourceFlagDic.Clear();
    }

    private AudioSource NewSource(string name) => new SceneObject(name, Owner).Add<AudioSource>();
}
