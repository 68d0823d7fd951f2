using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Knows the account server and everything that it told about the other servers.</summary>
public sealed class UrlManager : Manager
{
    /// <summary>Parts of the account server's reply that are about the reply itself.</summary>
    private static readonly string[] TransientKeys = ["code", "action_id", "log_content"];

    private readonly Dictionary<string, string> serverTable = [];

    internal ServerConfig Config { get; private set; } = new();

    private static string UpdatedFile => $"{ResourceLoad.GetUpdateResPath()}/{PathConst.GAME_CONFIG_FILE_NAME_EX}";

    /// <summary>
    /// Reads the configuration: the one that an update left, else the installed one, else the built-in one. Whose updates are trusted
    /// only the installed one says, since nobody has signed the other.
    /// </summary>
    /// <exception cref="System.Text.Json.JsonException">The installed one is damaged.</exception>
    public void OnInitUrl()
    {
        var installed = ReadInstalled();
        Config = UseConfiguration(ResourceLoad.ReadRecord<ServerConfig>(UpdatedFile), "gameconfigEx")
            ?? UseConfiguration(installed, "gameconfig") ?? new();
        Config.updateKey = installed?.updateKey ?? "";
    }

    /// <summary>Gives the installed configuration another game key, in a file of its own. An empty key changes nothing.</summary>
    internal void ChangeGameKey(string key)
    {
        if (key.Length > 0 && ReadInstalled() is { } installed)
        {
            installed.gameKey = key;
            ResourceLoad.SaveRecord(installed, PathConst.GAME_CONFIG_FILE_NAME_EX);
        }
        OnInitUrl();
    }

    internal void ForgetServers() => serverTable.Clear();

    /// <summary>Stores what the account server answered.</summary>
    public void ParseServerJson(JsonObject json)
    {
        foreach (var (key, value) in json)
            if (!TransientKeys.Contains(key))
                serverTable[key] = value.Text();
    }

    public string GetGameUrl() => AppConst.AccountServer.Length > 0 ? AppConst.AccountServer : Config.gameUrl;

    public string GetAccountUrl() => GetGameUrl();

    public string GetGameKey() => Config.gameKey;

    public string GetSource() => Config.source;

    /// <summary>The key that updates must be signed with; empty when they need no signature.</summary>
    public string GetUpdateKey() => Config.updateKey;

    internal long ResultKey => Config.resultKey;

    /// <summary>A value of the account server's reply; "" when it sent none.</summary>
    public string GetServerData(string key) => serverTable.GetValueOrDefault(key, "");

    public string GetServerDataValue(string key) => GetServerData(key);

    public string GetUpdateUrl(bool bSecondUrl) => GetServerData(bSecondUrl ? "updateUrl2" : "updateUrl");

    /// <summary>The question for a file of the update servers. It goes to the first one, and to the second when that one fails.</summary>
    internal HttpData CreateUpdateRequest(string file)
    {
        var question = new HttpData(GetUpdateUrl(bSecondUrl: false) + file) { retryCount = 1, HasMinTransferRate = true };
        if (GetUpdateUrl(bSecondUrl: true) is { Length: > 0 } second)
            question.AddCandidateUrl(second + file);
        return question;
    }

    public string GetForceUpdateUrl() => GetServerData("force_update_url");

    public string GetLangUpdateUrl() => GetServerData("languageUrl");

    public bool GetIsShowUpdateView(string key) => GetServerData(key) == "1";

    /// <summary>An address of the configuration, which may be given from the account server's; null for an empty one.</summary>
    internal string? Resolve(string address) =>
        address.Length > 0 && Uri.TryCreate(GetGameUrl(), UriKind.Absolute, out var server) && Uri.TryCreate(server, address, out var full)
            ? full.AbsoluteUri
            : null;

    /// <summary>
    /// Nothing may stand in for a damaged one: the built-in configuration has no key, and would take updates from anybody.
    /// </summary>
    private static ServerConfig? ReadInstalled() =>
        FileUtils.Instance.GetDataFromFile($"{ResourceLoad.GetPackageResPath()}/{PathConst.GAME_CONFIG_FILE_NAME}") is { } file
            ? RecordJsonSerializer.Read<ServerConfig>(file)
            : null;

    private static ServerConfig? UseConfiguration(ServerConfig? found, string name)
    {
        if (found is not null)
            Log.Info(",usePos=" + name);
        return found;
    }
}
