using System.Text.Json;
using ResManager;

namespace GameHost;

/// <summary>
/// Requests the newest version of the game from the servers. Reports to <paramref name="done"/> once, on the main thread, whether the
/// player should restart the game, and why. An error also counts as a reason.
/// </summary>
internal sealed class GameVersionCheck(Action<bool, string> done)
{
    private readonly UrlManager urls = InstanceManager.Url;

    public void Start() => ServerDirectoryClient.RequestServers(error =>
    {
        if (error is not null)
            done(true, error);
        else
            new HTTPRequest(urls.CreateUpdateRequest(PathConst.APP_INFO_FILE_NAME), OnVersionResponse).Start();
    });

    private void OnVersionResponse(HTTPResponse response)
    {
        if (response.Error is { } error)
        {
            done(true, error);
            return;
        }
        var (newest, own) = (ParseResponse(response), ResourceLoad.GetLocalAppInfo());
        if (newest is null)
            done(true, response.Response);
        else if (newest.appVersion != own.appVersion || urls.GetIsShowUpdateView("need_forceupdate"))
            done(true, "need update version");
        else if (newest.assetTotalHash != own.assetTotalHash)
            done(true, "need update res");
        else
            done(false, "no need");
    }

    private static AppInfo? ParseResponse(HTTPResponse response)
    {
        try
        {
            return RecordJsonSerializer.Read<AppInfo>(response.Response);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
