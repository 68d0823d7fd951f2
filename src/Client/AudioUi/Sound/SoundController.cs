using Engine;
using ResManager;

namespace GameHost;

/// <summary>Plays all sounds: those of battles and screens, and the music. Exists until the game is closed.</summary>
public sealed partial class SoundController : Component
{
    public const string ResourcePath = "Audio/BattleAudio/Unit/";
    public const string CommonResourcePath = "Audio/BattleAudio/Common/";
    public const string ArtifactResourcePath = "Audio/BattleAudio/Artifact/";
    public const string BGMResourcePath = "Audio/BGM/";
    public const string StreamingAssetsPath = "";

    /// <summary>Volume up to which a sound counts as silent.</summary>
    private const float SilenceThreshold = 0.000001f;

    private static readonly PerGame<SoundController> Current =
        new(() => new SceneObject("SoundControllerObj") { SurvivesSceneLoads = true }.Add<SoundController>());

    /// <summary>The sound clips that are loaded for the battle, by the clips' own names.</summary>
    private readonly Dictionary<string, AudioClip> clipsByName = [];

    /// <summary>
    /// The paths of sounds that were requested for this battle, including those where no clip was found. Each is loaded only once.
    /// </summary>
    private readonly HashSet<string> requestedPaths = [];

    /// <summary>Has no effect; kept for scripts.</summary>
    public eSecenceResType mSecenceResType;

    /// <inheritdoc cref="mSecenceResType"/>
    public bool mIsCreateSoundObj;

    /// <summary>The kind of a clip, which decides where it is looked up.</summary>
    public enum eResType { UI, Battle, BattleCommon, Artifact, BGM }

    public enum eSecenceResType { ENone, EBattle, EMainCity, EDNF }

    /// <summary>Created on first use; null once the game is closing.</summary>
    public static SoundController? Instance =>
        Game.Running is { Application.HasQuit: false } && Current.Value is { IsDestroyed: false } running ? running : null;

    // The player's settings, as passed on by SoundManager. Setting them does not affect sounds that are playing.
    public float BGMValueVolume { get; set; }

    public bool BGMIsOpen { get; set; }

    public float EffectVolume { get; set; }

    public bool EffectIsOpen { get; set; }

    private static SoundManager? Settings => LuaHelper.GetSoundManager() as SoundManager;

    /// <summary>Does nothing; kept for older scripts. The clips of a battle can be played as soon as they are loaded.</summary>
    public void SetBattleFightReady(bool flag) { }

    /// <summary>Loads all clips of a folder for this battle.</summary>
    public void LoadAudioResource(string audioPath)
    {
        if (!NeedsLoading(audioPath))
            return;
        foreach (var clip in ResourceLoad.LoadAllAssetInDir<AudioClip>(audioPath))
            CacheClip(clip);
    }

    /// <summary>Loads a clip for this battle. It is registered under the clip's own name; <paramref name="name"/> is ignored.</summary>
    public void LoadAudioResource(string name, string path)
    {
        if (NeedsLoading(path) && ResourceLoad.LoadResource<AudioClip>(path) is { } clip)
            CacheClip(clip);
    }

    internal void CacheClip(AudioClip clip)
    {
        ResourceLoad.UnloadResource(clipsByName.GetValueOrDefault(clip.Name));
        clipsByName[clip.Name] = clip;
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
        {
            BGMIsOpen = set.BgIsOpen;
            BGMValueVolume = set.BgVolume;
            EffectIsOpen = set.EffectIsOpen;
            EffectVolume = set.EffectVolume;
        }
    }

    private bool NeedsLoading(string path) => !ResourceLoad.CheckIsInBasicLevel() && requestedPaths.Add(path);

    private AudioClip? GetAudioClip(string name, eResType type)
    {
        if (type == eResType.UI)
            return null;
        if (clipsByName.TryGetValue(name, out var clip))
            return clip;
        if (type == eResType.BGM)
            return ResourceLoad.CheckIsInBasicLevel() ? null : ResourceLoad.LoadResource<AudioClip>(BGMResourcePath + name);
        if (type != eResType.BattleCommon && clipsByName.Count > 0)
            Log.Warning($"GetAudioClip == null, name = {name}");
        return null;
    }

    private void UnloadClips()
    {
        foreach (var clip in clipsByName.Values)
            ResourceLoad.UnloadResource(clip);
        clipsByName.Clear();
        requestedPaths.Clear();
    }

    private AudioSource NewSource(string name) => new SceneObject(name, Owner).Add<AudioSource>();
}
