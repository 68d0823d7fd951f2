/*
 * Runs the version check that scripts call against a local web server and compares the answer, a
 * flag and a reason, for each kind of server response. The check first asks the account page for
 * update addresses, then reads appinfo.json from them and compares it with the local app info. The
 * pages dictionary is changed between checks to move from one case to the next.
 */
using System.Text;
using GameHost;
using Lua;
using ResManager;
using Xunit;

public sealed class GameVersionCheckTests : IDisposable
{
    private const string Tips = """
        { "tips": [{ "name": "server_error", "zh_cn": "error {0}" }, { "name": "connect_update_server_fail", "zh_cn": "no server: {0}" }] }
        """;

    /// <summary>
    /// A path without an entry makes the server stub return null, which the check reports as
    /// NotFound.
    /// </summary>
    private readonly Dictionary<string, string> pages = [];
    private readonly WebStub server;
    private readonly TestPackage package;
    private readonly LuaState scripts = new(_ => null);

    public GameVersionCheckTests()
    {
        server = new WebStub(path => pages.TryGetValue(path, out var page) ? Encoding.UTF8.GetBytes(page) : null);
        package = new TestPackage(
            ("resources/config/TipsConfig.json", Tips),
            ("package/appinfo.json", """{ "appVersion": "1.2.0" }"""),
            ("package/gameconfig.json", $$"""{ "gameUrl": "{{server.Address}}/account" }"""));
        TipCenter.Instance.InitTips();
        InstanceManager.Url.OnInitUrl();
        // The script callback leaves its result in a global table, where Check can poll for it.
        scripts.DoString("function report(needed, reason) reported = { tostring(needed) .. ' ' .. reason } end");
    }

    public void Dispose()
    {
        server.Dispose();
        scripts.Dispose();
        package.Dispose();
    }

    [Fact]
    public void Each_server_response_gives_its_restart_reason()
    {
        Assert.StartsWith("true no server: ", Check());
        foreach (var (answer, reason) in new[] { ("", "null"), ("null", "null"), ("{}", "no server: no updateUrl") })
        {
            pages["/account"] = answer;
            Assert.Equal("true " + reason, Check());
        }
        pages["/account"] = """{ "code": "7" }""";
        Assert.Equal("true error 7", Check());
        pages["/account"] = $$"""{ "code": 0, "updateUrl": "{{server.Address}}/first/", "updateUrl2": "{{server.Address}}/second/" }""";
        Assert.Equal("true error: StatusCode : NotFound", Check());

        var own = ResourceLoad.GetLocalAppInfo();
        // Only the second address has the file now, so the check must fall back to it after the
        // first one fails.
        pages["/second/appinfo.json"] = RecordJsonSerializer.Write(own);
        Assert.Equal("false no need", Check());
        // An equal version with a different hash asks for new resources only; a higher version,
        // 1.3.0 against 1.2.0, asks for a new app.
        pages["/first/appinfo.json"] = RecordJsonSerializer.Write(new AppInfo { appVersion = own.appVersion, assetTotalHash = "new" });
        Assert.Equal("true need update res", Check());
        pages["/first/appinfo.json"] = RecordJsonSerializer.Write(new AppInfo { appVersion = "1.3.0" });
        Assert.Equal("true need update version", Check());
        pages["/first/appinfo.json"] = "{ damaged";
        Assert.Equal("true { damaged", Check());
    }

    private string Check()
    {
        // Clearing the old result first makes the wait below end on this answer and not on the
        // previous one.
        scripts.DoString("reported = nil");
        LuaUtils.checkGameVersionIsNeedUpdate(scripts.GetFunction("report")!);
        RealTime.RunUntil(() => scripts.GetTable("reported") is not null);
        return (string)scripts.GetTable("reported")![1]!;
    }
}
