/*
 * Checks how the game settles version, language and level at start, from the records in the
 * package and in the update folder. The package has version 1.2.0, language 2 and level 3; the
 * tests change the record in the update folder, restart the game and look at what survived.
 */
using GameHost;
using ResManager;
using Xunit;

public sealed class ResourceStartupTests : IDisposable
{
    private readonly TestPackage package = new(("package/appinfo.json", """{ "appVersion": "1.2.0", "curLanguage": 2, "curLevel": 3 }"""),
        ("package/eng_langinfo.json", """{ "appVersion": "1.2.0" }"""));

    public void Dispose() => package.Dispose();

    /// <summary>
    /// Measured against 1.2.0, a newer record keeps the update, and an equal one does so only with
    /// isReleaseOk. An older version, one that is no number, cut-off JSON and a missing record all
    /// remove it.
    /// </summary>
    [Theory]
    [InlineData("""{ "appVersion": "1.1.9" }""", false), InlineData("""{ "appVersion": "1.2.0", "isReleaseOk": true }""", true)]
    [InlineData("""{ "appVersion": "1.2.0" }""", false), InlineData("""{ "appVersion": "1.2.1" }""", true)]
    [InlineData("""{ "appVersion": "next" }""", false), InlineData("""{ "appVers""", false), InlineData(null, false)]
    public void Updates_older_than_the_package_are_removed(string? record, bool stays)
    {
        // Clears any record left by the start in the constructor, so that the null case really
        // restarts without one.
        File.Delete(package.UpdateFolder + "/appinfo.json");
        if (record is not null)
            TestPackage.Write(package.UpdateFolder + "/appinfo.json", record);
        // The package does not contain this script, so it can only be there after the restart if
        // the update folder was kept.
        TestPackage.Write(package.UpdateFolder + "/lua/Main.lua", "");
        package.Restart();
        Assert.Equal(stays, File.Exists(package.UpdateFolder + "/lua/Main.lua"));
        Assert.Equal(stays ? RecordJsonSerializer.Read<AppInfo>(record!).appVersion : "1.2.0", ResourceLoad.GetLocalAppInfo().appVersion);
    }

    [Fact]
    public void The_language_comes_from_the_package_until_the_player_changes_it()
    {
        Assert.Equal((LanguageType.En, "en", 3), (ResourceLoad.CurLang, ResourceLoad.GetLanguageMark(), ResourceLoad.GetResourceLevel()));
        Assert.True(File.Exists(package.UpdateFolder + "/eng_langinfo.json"));
        Assert.True(ResourceLoad.checkLanguageIsUseBase());

        // Setting the language that is already in use must not write the record again, which the
        // unchanged file time shows.
        var saved = File.GetLastWriteTimeUtc(package.UpdateFolder + "/appinfo.json");
        ResourceLoad.CurLang = LanguageType.En;
        Assert.Equal(saved, File.GetLastWriteTimeUtc(package.UpdateFolder + "/appinfo.json"));
        ResourceLoad.CurLang = LanguageType.CN_HK;
        // Without this mark, a record of the package's own version would be removed at the
        // restart, as in the cases above.
        ResourceLoad.GetLocalAppInfo().isReleaseOk = true;
        ResourceLoad.UpdateResourceLevel(1);
        package.Restart();
        Assert.Equal((LanguageType.CN_HK, "cn_hk"), (ResourceLoad.CurLang, ResourceLoad.GetLanguageMark()));
        Assert.True(ResourceLoad.CheckIsInBasicLevel());

        // Makes the saved record older than the package. The level then falls back to the
        // package's 3, but the player's language stays.
        ResourceLoad.GetLocalAppInfo().appVersion = "1.1.9";
        ResourceLoad.UpdateResourceLevel(1);
        package.Restart();
        Assert.Equal((LanguageType.CN_HK, 3), (ResourceLoad.CurLang, ResourceLoad.GetResourceLevel()));
        Assert.Equal("", ResourceLoad.GetLanguageName((LanguageType)25, out _));
        Assert.Equal("cn_hk", ResourceLoad.GetLanguageName(LanguageType.CN_HK, out var suffix));
        Assert.Equal(("chinese", "Lan10"), (ResourceLoad.GetTextLanguageName(suffix), ResourceLoad.GetTextLanguageName("l10")));
    }

    [Fact]
    public void Unsaved_records_are_reloaded()
    {
        ResourceLoad.GetLocalAppInfo().curLevel = 9;
        File.Delete(package.UpdateFolder + "/appinfo.json");
        // A folder that is not empty now stands where the file belongs, so saving has to fail.
        Directory.CreateDirectory(package.UpdateFolder + "/appinfo.json/taken");
        Assert.False(ResourceLoad.SaveLocalAppInfo(ResourceLoad.GetLocalAppInfo(), "appinfo.json"));
        Assert.True(package.Logged("save config error "));
        FileUtils.Instance.PurgeCachedEntries();
        // The 9 was never saved, so the level is the package's 3 again.
        Assert.Equal(3, ResourceLoad.GetLocalAppInfo().curLevel);
    }
}
