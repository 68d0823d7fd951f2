namespace GameHost;

/// <summary>Where the account server is, and as what this installation presents itself: "gameconfig.json".</summary>
public sealed class ServerConfig
{
    public string gameUrl = "http://127.0.0.1:8100/";
    public string source = "0";

    /// <summary>Four numbers joined by "_", the game's id first.</summary>
    public string gameKey = "202_303_4_2";

    /// <summary>The public key of those who may change the game's resources; empty when nobody signs them.</summary>
    public string updateKey = "";

    /// <summary>Shared with the game server, which checks the results of battles with it.</summary>
    public long resultKey;

    /// <summary>Where players find help when the game does not start; empty when there is no such page.</summary>
    public string servicePage = "";

    /// <summary>The publisher's event log, and the id of the games that write into it. Without an address nothing is sent.</summary>
    public string eventLogUrl = "";
    public int publisherGameId;
}
