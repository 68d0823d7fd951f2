namespace GameHost;

public enum DownloadType
{
    /// <summary>At startup. The game is launched afterwards.</summary>
    GameUpdate = 0,

    /// <summary>While the game is running. The scripts continue afterwards, or restart if files were installed.</summary>
    GameDownloadByStep = 1,
}
