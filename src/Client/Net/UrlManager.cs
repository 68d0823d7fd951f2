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
    public void OnInitUrl() => config = Read(ResourceLoad.GetUpdateResPath(), PathConst.GAME_CONFIG_FILE_NAME_EX)
        ?? Read(ResourceLoad.GetPackageResPath(), PathConst.GAME_CONFIG_FILE_NAME)
        ?? new ServerConfig();

    /// <summary>Gives the installed configuration another game key, in a file of its own. An empty key changes nothing.</summary>
    internal void ChangeGameKey(string key)
    {
        if (key.Length > 0 && Read(ResourceLoad.GetPackageResPath(), PathConst.GAME_CONFIG_FILE_NAME) is { } installed)
        {
            installed.gameKey = key;
            ResourceLoad.SaveRecord(installed, PathConst.GAME_CONFIG_FILE_NAME_EX);
        }
        OnInitUrl();
    }

    /// <summary>Stores what the account server answered.</summary>
    public void ParseServerJson(JsonObject json)
    {
        foreach (var (key, value) in json)
            if (!NotStored.Contains(key))
                serverTable[key] = value.Text();
    }

    public string GetGameUrl() => AppConst.AccountServer.Length > 0 ? AppConst.AccountServer : config.gameUrl;

    public string GetAccountUrl() => GetGameUrl();

    public string GetGameKey() => config.gameKey;

    public string GetSource() => config.source;

    /// <summary>The key that updates must be signed with; empty when they need no signature.</summary>
    public string GetUpdateKey() => config.updateKey;

    internal long ResultKey => config.resultKey;

    /// <summary>A value of the account server's reply; "" when it sent none.</summary>
    public string GetServerData(string key) => serverTable.GetValueOrDefault(key, "");

    public string GetServerDataValue(string key) => GetServerData(key);

    public string GetUpdateUrl(bool bSecondUrl) => GetServerData(bSecondUrl ? "updateUrl2" : "updateUrl");

    /// <summary>The question for a file of the update servers. It goes to the first one, and to the second when that one fails.</summary>
    internal HttpData UpdateQuestion(string file)
    {
        var question = new HttpData(GetUpdateUrl(bSecondUrl: false) + file) { retryCount = 1 };
        if (GetUpdateUrl(bSecondUrl: true) is { Length: > 0 } second)
            question.AddCandidateUrl(second + file);
        return question;
    }

    public string GetForceUpdateUrl() => GetServerData("force_update_url");

    public string GetLangUpdateUrl() => GetServerData("languageUrl");

    public bool GetIsShowUpdateView(string key) => GetServerData(key) == "1";

    private static ServerConfig? Read(string folder, string name)
    {
        var found = ResourceLoad.ReadRecord<ServerConfig>($"{folder}/{name}");
        if (found is not null)
            Log.Info(",usePos=" + Path.GetFileNameWithoutExtension(name));
        return found;
    }
}
