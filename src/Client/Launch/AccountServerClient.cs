using System.Text.Json.Nodes;

namespace GameHost;

/// <summary>The account server: the one address that the game knows from the start.</summary>
internal static class AccountServerClient
{
    private const string ServerTable = "9";

    /// <summary>Asks for all other servers and keeps the answer in the <see cref="UrlManager"/>. Tells null, or what went wrong.</summary>
    public static void RequestServers(Action<string?> completed)
    {
        var urls = InstanceManager.Url;
        var question = new HttpData(urls.GetGameUrl()) { method = "POST", HasMinTransferRate = true };
        question.AddPostData("action", ServerTable);
        question.AddPostData("game_key", urls.GetGameKey());
        new HTTPRequest(question, response => completed(ReadReply(response, urls))).Start();
    }

    private static string? ReadReply(HTTPResponse response, UrlManager urls)
    {
        if (response.Error is { } error)
            return TipCenter.Instance.Format("connect_update_server_fail", error);
        if (response.Response.Length == 0)
            return "null";
        try
        {
            if (JsonText.Parse(response.Response) is not { } answer)
                return "null";
            var servers = (JsonObject)answer;
            var code = servers.Read<int>("code");
            if (code != 0)
                return TipCenter.Instance.Format("server_error", code);
            if (AppConst.UpdateMode && servers["updateUrl"].Text().Length == 0)
                return TipCenter.Instance.Format("connect_update_server_fail", "no updateUrl");
            // An earlier answer may have been anybody's.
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
