using System.Text.Json;
using ResManager;

namespace GameHost;

/// <summary>
/// Asks the servers whether there is a newer game than this one. Tells <paramref name="done"/> once, on the main thread, whether the
/// player should start anew, and why; a failure counts as a reason too.
/// </summary>
internal sealed class GameVersionCheck(Action<bool, string> done)
{
    private readonly UrlManager urls = InstanceManager.Url;

    public void Start() => AccountServer.AskForServers(failure =>
    {
        if (failure is not null)
            done(true, failure);
        else
            new HTTPRequest(urls.UpdateQuestion(PathConst.APP_INFO_FILE_NAME), OnVersion).Start();
    });

    private void OnVersion(HTTPResponse reply)
    {
        if (reply.Error is { } failure)
        {
            done(true, failure);
            return;
        }
        var (newest, own) = (Read(reply), ResourceLoad.GetLocalAppInfo());
        if (newest is null)
            done(true, reply.Response);
        else if (newest.appVersion != own.appVersion || urls.GetIsShowUpdateView("need_forceupdate"))
            done(true, "need update version");
        else if (newest.assetTotalHash != own.assetTotalHash)
            done(true, "need update res");
        else
            done(false, "no need");
    }

    private static AppInfo? Read(HTTPResponse reply)
    {
        try
        {
            return RecordJson.Read<AppInfo>(reply.Response);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
