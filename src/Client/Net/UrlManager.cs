using System.Text.Json.Nodes;
using Engine;
using ResManager;

namespace GameHost;

/// <summary>Provides the address of the account server and the addresses and settings that this server returned.</summary>
public sealed class UrlManager : Manager
{
    /// <summary>
    /// Keys in the account server's response that are not stored, because their values only describe the response itself.
    /// </summary>
    private static readonly string[] TransientKeys = ["code", "action_id", "log_content"];

    private readonly Dictionary<string, string> serverTable = [];

    internal ServerConfig Config { get; private set; } = new();

    private static string UpdatedFile => $"{ResourceLoad.GetUpdateResPath()}/{PathConst.GAME_CONFIG_FILE_NAME_EX}";

    /// <summary>
    /// Loads the configuration: the updated one if it exists, else the installed one, else the defaults. The key for verifying updates
    /// always comes from the installed one, because the updated one is not signed.
    /// </summary>
    /// <exception cref="System.Text.Json.JsonException">The installed configuration is damaged.</exception>
    public void OnInitUrl()
    {
        var installed = ReadInstalled();
        Config = UseConfiguration(ResourceLoad.ReadRecord<ServerConfig>(UpdatedFile), "gameconfigEx")
            ?? UseConfiguration(installed, "gameconfig") ?? new();
        Config.updateKey = installed?.updateKey ?? "";
    }

    /// <summary>
    /// Switches to another game key, by which the account server identifies the game: saves a copy of the installed configuration with this
    /// key and reloads the configuration. An empty key changes nothing, but also reloads.
    /// </summary>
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

    /// <summary>Stores the values of the account server's response.</summary>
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

    /// <summary>
    /// Returns the public key by which the signatures of resource updates are verified; empty if updates need no signature.
    /// </summary>
    public string GetUpdateKey() => Config.updateKey;

    internal long ResultKey => Config.resultKey;

    /// <summary>Returns a value of the account server's response; "" if it is missing.</summary>
    public string GetServerData(string key) => serverTable.GetValueOrDefault(key, "");

    public string GetServerDataValue(string key) => GetServerData(key);

    public string GetUpdateUrl(bool bSecondUrl) => GetServerData(bSecondUrl ? "updateUrl2" : "updateUrl");

    /// <summary>Creates a request for a file on the first update server. If it fails there, it is sent to the second one.</summary>
    internal HttpData CreateUpdateRequest(string file)
    {
        var request = new HttpData(GetUpdateUrl(bSecondUrl: false) + file) { retryCount = 1, HasMinTransferRate = true };
        if (GetUpdateUrl(bSecondUrl: true) is { Length: > 0 } second)
            request.AddCandidateUrl(second + file);
        return request;
    }

    public string GetForceUpdateUrl() => GetServerData("force_update_url");

    public string GetLangUpdateUrl() => GetServerData("languageUrl");

    public bool GetIsShowUpdateView(string key) => GetServerData(key) == "1";

    /// <summary>
    /// Returns a URL from the configuration as an absolute one: it may be relative to the account server's. Null if it is empty or invalid.
    /// </summary>
    internal string? Resolve(string address) =>
        address.Length > 0 && Uri.TryCreate(GetGameUrl(), UriKind.Absolute, out var server) && Uri.TryCreate(server, address, out var full)
            ? full.AbsoluteUri
            : null;

    /// <summary>
    /// Reads the configuration from the game's package; null if the package has none. Throws if it is damaged: the default configuration
    /// has no key for updates, and would accept unsigned ones.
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
