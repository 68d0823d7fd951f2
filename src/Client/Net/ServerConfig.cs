namespace GameHost;

/// <summary>Server addresses, identity and keys of this installation, read from "gameconfig.json".</summary>
public sealed class ServerConfig
{
    public string gameUrl = "http://127.0.0.1:8100/";
    public string source = "0";

    /// <summary>Four numbers joined by "_", starting with the game id.</summary>
    public string gameKey = "202_303_4_2";

    /// <summary>Public key by which the signatures of resource updates are verified. Empty if updates are not signed.</summary>
    public string updateKey = "";

    /// <summary>
    /// Secret number that the client and the game server share. The client signs battle results with it, and the server verifies them.
    /// </summary>
    public long resultKey;

    /// <summary>URL of the help page that is opened if the game repeatedly fails to start. Empty if there is none.</summary>
    public string servicePage = "";

    /// <summary>URL of the publisher's event log, to which the game sends its analytics events. Empty to send none.</summary>
    public string eventLogUrl = "";

    /// <summary>Id of the game whose events the publisher's log accepts. A game key for another game sends none.</summary>
    public int publisherGameId;
}
