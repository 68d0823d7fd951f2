using System.Text.Json;
using System.Text.Json.Nodes;
using ResManager;

namespace GameHost;

/// <summary>
/// Asks the servers whether there is a newer game than this one. Tells <paramref name="done"/> once, on the main thread, whether the
/// player should start anew, and why; a failure counts as a reason too.
/// </summary>
internal sealed class GameVersionCheck(Action<bool, string> done)
{
    private readonly UrlManager urls = InstanceManager.Url;

    public void Start()
    {
        var question = new HttpData(urls.GetGameUrl()) { method = "POST" };
        question.AddPostData("action", "9");
        question.AddPostData("game_key", urls.GetGameKey());
        new HTTPRequest(question, reply => Read(reply, OnServers)).Start();
    }

    private void OnServers(HTTPResponse reply)
    {
        if (reply.Error is { } failure)
        {
            done(true, Tip("connect_update_server_fail", failure));
            return;
        }
        if (reply.Response.Length == 0 || JsonText.Parse(reply.Response) is not JsonObject servers)
        {
            done(true, "null");
            return;
        }
        var code = servers.Read<int>("code");
        if (code != 0)
        {
            done(true, Tip("server_error", code));
            return;
        }
        urls.ParseServerJson(servers);
        AskForVersion();
    }

    private void AskForVersion()
    {
        var question = new HttpData(urls.GetUpdateUrl(bSecondUrl: false) + PathConst.APP_INFO_FILE_NAME) { retryCount = 1 };
        question.AddCandidateUrl(urls.GetUpdateUrl(bSecondUrl: true) + PathConst.APP_INFO_FILE_NAME);
        new HTTPRequest(question, reply => Read(reply, OnVersion)).Start();
    }

    private void OnVersion(HTTPResponse reply)
    {
        if (reply.Error is { } failure)
        {
            done(true, failure);
            return;
        }
        var (newest, own) = (RecordJson.Read<AppInfo>(reply.Response), ResourceLoad.GetLocalAppInfo());
        if (newest.appVersion != own.appVersion || urls.GetIsShowUpdateView("need_forceupdate"))
            done(true, "need update version");
        else if (newest.assetTotalHash != own.assetTotalHash)
            done(true, "need update res");
        else
            done(false, "no need");
    }

    /// <summary>Reports an answer that makes no sense like one that did not come.</summary>
    private void Read(HTTPResponse reply, Action<HTTPResponse> read)
    {
        try
        {
            read(reply);
        }
        catch (Exception failure) when (failure is JsonException or FormatException)
        {
            done(true, failure.Message);
        }
    }

    private static string Tip(string key, object detail) => string.Format(TipCenter.Instance.GetTipStr(key), detail);
}
