using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>Client of the account server, whose address is the only one that the game knows at startup.</summary>
internal static class ServerDirectoryClient
{
    private const string ServerListAction = "9";

    /// <summary>
    /// Requests the addresses of all other servers from the account server, and stores them in the <see cref="UrlManager"/>. Then calls the
    /// callback, with the error's message or with null on success.
    /// </summary>
    public static void RequestServers(Action<string?> completed)
    {
        var urls = InstanceManager.Url;
        var request = new HttpData(urls.GetGameUrl()) { method = "POST", HasMinTransferRate = true };
        request.AddPostData("action", ServerListAction);
        request.AddPostData("game_key", urls.GetGameKey());
        new HTTPRequest(request, response => completed(ReadReply(response, urls))).Start();
    }

    private static string? ReadReply(HTTPResponse response, UrlManager urls)
    {
        if (response.Error is { } error)
            return TipCenter.Instance.Format("connect_update_server_fail", error);
        if (response.Response.Length == 0)
            return "null";
        try
        {
            if (JsonText.Parse(response.Response) is not { } json)
                return "null";
            var servers = (JsonObject)json;
            var code = servers.Read<int>("code");
            if (code != 0)
                return TipCenter.Instance.Format("server_error", code);
            if (AppConst.UpdateMode && servers["updateUrl"].Text().Length == 0)
                return TipCenter.Instance.Format("connect_update_server_fail", "no updateUrl");
            // Drop the values of an earlier response, which may have come from another server.
            urls.ForgetServers();
            urls.ParseServerJson(servers);
            return null;
        }
        catch (Exception exception)
        {
            return TipCenter.Instance.Format("connect_update_server_fail", exception.Message);
        }
    }
}
