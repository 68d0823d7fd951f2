/*
 * Checks how the URL settings behind InstanceManager.Url combine the package's configuration, a
 * configuration file in the update folder and responses of the account server. xUnit creates the
 * class anew for each test, so each starts with its own package and Dispose removes it. OnInitUrl
 * reads the configuration again, so tests call it after they change files directly.
 */
using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;
using GameHost;
using ResManager;
using Xunit;

public sealed class UrlManagerTests : IDisposable
{
    private readonly TestPackage package = new(("package/gameconfig.json", """{ "gameUrl": "http://account/", "gameKey": "1_2" }"""));

    public void Dispose() => package.Dispose();

    [Fact]
    public void Updates_can_change_the_game_key()
    {
        var urls = InstanceManager.Url;
        Assert.Equal("202_303_4_2", urls.GetGameKey());
        // An empty key falls back to "1_2" from the package. The key "3_4" replaces only the key,
        // while the account address still comes from the package.
        urls.ChangeGameKey("");
        Assert.Equal("1_2", urls.GetGameKey());
        urls.ChangeGameKey("3_4");
        Assert.Equal(("3_4", "http://account/", "0"), (urls.GetGameKey(), urls.GetAccountUrl(), urls.GetSource()));
        File.Delete($"{ResourceLoad.GetUpdateResPath()}/{PathConst.GAME_CONFIG_FILE_NAME_EX}");
        urls.OnInitUrl();
        Assert.Equal("1_2", urls.GetGameKey());
    }

    [Fact]
    public void Updated_configurations_cannot_disable_signature_checks()
    {
        // An empty object names no update key, yet one must remain in force.
        ResourceLoad.SaveFile("{}"u8.ToArray(), $"{ResourceLoad.GetUpdateResPath()}/{PathConst.GAME_CONFIG_FILE_NAME_EX}");
        InstanceManager.Url.OnInitUrl();
        Assert.NotEmpty(InstanceManager.Url.GetUpdateKey());
    }

    [Fact]
    public void Damaged_package_configurations_are_errors()
    {
        // Both usings end before the restart, so that the archive is completely written by then;
        // only its JSON is cut off.
        using (var zip = ZipFile.Open(GameFolders.Package + ".damaged", ZipArchiveMode.Create))
        using (var file = new StreamWriter(zip.CreateEntry("assets/pkg/gameconfig.json").Open()))
            file.Write("{ \"updateKey\": ");
        GameFolders.Package += ".damaged";
        package.Restart();
        Assert.ThrowsAny<JsonException>(InstanceManager.Url.OnInitUrl);
    }

    [Fact]
    public void Account_server_responses_are_merged_and_stored_as_text()
    {
        var urls = InstanceManager.Url;
        urls.ParseServerJson((JsonObject)JsonText.Parse("""
            {"code":0,"action_id":9,"updateUrl":"a","need_forceupdate":1,"forceupdateinfo":true}
            """)!);
        urls.ParseServerJson((JsonObject)JsonText.Parse("""{"updateUrl":"b"}""")!);
        // The second response replaces updateUrl but leaves need_forceupdate in place. The number
        // 1 counts as set, the JSON value true does not.
        Assert.Equal(("b", "", ""), (urls.GetUpdateUrl(false), urls.GetUpdateUrl(true), urls.GetServerData("code")));
        Assert.Equal((true, false), (urls.GetIsShowUpdateView("need_forceupdate"), urls.GetIsShowUpdateView("forceupdateinfo")));
    }
}
