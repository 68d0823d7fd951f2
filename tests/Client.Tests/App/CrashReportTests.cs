/*
 * Checks that an exception thrown on every frame yields one report file and one terminal line,
 * that an ordinary logged error adds no file, and that a script failure is summarised with its
 * place in the script.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class CrashReportTests : HeadlessGame
{
    [Fact]
    public void Each_unhandled_exception_is_written_to_a_file_once()
    {
        GameFolders.Data = Directory.CreateTempSubdirectory().FullName;
        var terminal = Host.Add<UnexpectedErrorReporter>().Terminal = new StringWriter();
        Host.Add<Failing>();
        Frames(3);
        Log.Error("no failure");
        var report = File.ReadAllText(Assert.Single(Directory.GetFiles(GameFolders.Data, "*", SearchOption.AllDirectories)));
        Assert.Contains("version 190909", report);
        Assert.Contains("the sky fell", report);
        Assert.Matches(@"^[^\n]*the sky fell \(.*crashes.*\.txt\)\n$", terminal.ToString());
        // The [C] entry has no script position, so the summary takes Screens/Home:12 from the
        // entry below it.
        Log.Failure("script: no luck", "\nstack traceback:\n\t[C]: in function 'error'\n\tScreens/Home:12: in function <Screens/Home:9>");
        Assert.Contains("script: no luck, in Screens/Home:12 (", terminal.ToString());
        Directory.Delete(GameFolders.Data, recursive: true);
    }

    private sealed class Failing : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("the sky fell");
    }
}
