using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Knows the account server and everything that it told about the other servers.</summary>
public sealed class UrlManager : Manager
{
    /// <summary>Parts of the account server's reply that are about the reply itself.</summary>
    private static readonly string[] NotStored = ["code", "action_id", "log_content"];

    private readonly Dictionary<string, string> serverTable = [];
    private ServerConfig config = new();

    /// <summary>Reads the configuration: the one that an update left, else the installed one, else the built-in one.</summary>
    public void OnInitUrl()
    {
        config = ReadUpdated() ?? Read(ResourceLoad.GetPackageResPath(), "gameconfig") ?? new ServerConfig();
    }

    /// <summary>Stores what the account server answered.</summary>
    public void ParseServerJson(JsonObject json)
    {
        foreach (var (key, value) in json)
            if (!NotStored.Contains(key))
                serverTable[key] = value.Text();
    }

    public string GetGameUrl() => config.gameUrl;

    public string GetAccountUrl() => config.gameUrl;

    public string GetGameKey() => config.gameKey;

    public string GetSource() => config.source;

    /// <summary>A value of the account server's reply; "" when it sent none.</summary>
    public string GetServerData(string key) => serverTable.GetValueOrDefault(key, "");

    public string GetServerDataValue(string key) => GetServerData(key);

    public string GetUpdateUrl(bool bSecondUrl) => GetServerData(bSecondUrl ? "updateUrl2" : "updateUrl");

    public string GetForceUpdateUrl() => GetServerData("force_update_url");

    public string GetLangUpdateUrl() => GetServerData("languageUrl");

    public bool GetIsShowUpdateView(string key) => GetServerData(key) == "1";

    private static ServerConfig? ReadUpdated()
    {
        try
        {
            return Read(ResourceLoad.GetUpdateResPath(), "gameconfigEx");
        }
        catch (JsonException failure)
        {
            Log.Failure("the game configuration of the last update", failure);
            return null;
        }
    }

    private static ServerConfig? Read(string folder, string name)
    {
        if (FileUtils.Instance.GetDataFromFile($"{folder}/{name}.json") is not { } text)
            return null;
        Log.Info(",usePos=" + name);
        return RecordJson.Read<ServerConfig>(text);
    }
}
