namespace GameHost;

/// <summary>Server addresses, identity and keys of this installation, read from "gameconfig.json".</summary>
public sealed class ServerConfig
{
    public string gameUrl = "http://127.0.0.1:8100/";
    public string source = "0";

    /// <summary>Four numbers joined by "_", starting with the game id.</summary>
    public string gameKey = "202_303_4_2";

    /// <summary>Public key that resource updates must be signed with; empty if updates are not signed.</summary>
    public string updateKey = "";

    /// <summary>Key shared with the game server, which uses it to verify battle results.</summary>
    public long resultKey;

    /// <summary>Help page for players whose game does not start; empty if there is none.</summary>
    public string servicePage = "";

    /// <summary>URL of the publisher's event log and the game id that may write to it. If the URL is empty, no events are sent.</summary>
    public string eventLogUrl = "";
    public int publisherGameId;
}
