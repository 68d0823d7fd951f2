namespace GameHost;

public enum DownloadType
{
    /// <summary>At the start: the game is launched afterwards.</summary>
    GameUpdate = 0,

    /// <summary>From within the game: the scripts go on afterwards.</summary>
    GameDownloadByStep = 1,
}
