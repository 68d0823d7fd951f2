namespace GameHost;

/// <summary>The scenes by their numbers.</summary>
public enum SceneName
{
    Main = 0,
    Battle = 1,

    /// <summary>A floor of the dungeon.</summary>
    GameCopy = 2,

    /// <summary>The city.</summary>
    Build = 4,

    /// <summary>A nearly empty scene, loaded in between so that two large scenes are never in memory together.</summary>
    Transition = 6,
}
