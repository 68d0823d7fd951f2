using Engine;
using GameHost;
using Xunit;

public sealed class CrashReportTests : HeadlessGame
{
    [Fact]
    public void A_failure_is_reported_once_to_a_file()
    {
        GameFolders.Data = Directory.CreateTempSubdirectory().FullName;
        Host.Add<CrashReports>();
        Host.Add<Failing>();
        Frames(3);
        Log.Error("no failure");
        var report = File.ReadAllText(Assert.Single(Directory.GetFiles(GameFolders.Data, "*", SearchOption.AllDirectories)));
        Assert.Contains("version 190909", report);
        Assert.Contains("the sky fell", report);
        Directory.Delete(GameFolders.Data, recursive: true);
    }

    private sealed class Failing : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("the sky fell");
    }
}
