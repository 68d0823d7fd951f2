using System.Diagnostics;
using Engine;
using GameHost;
using Xunit;

public sealed class LaunchTests : IDisposable
{
    private readonly InstalledGame game = new();
    private readonly List<string> log = [];

    public LaunchTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        game.Dispose();
    }

    [Fact]
    public void The_first_start_leads_to_the_home_screen()
    {
        game.Start();
        RunUntil(() => IsShown("Home"));

        // The scripts find the database, which the start has taken out of the package.
        InstanceManager.Lua.DoString("assert(BaseLoadingTipsDataMgr.FunGetById(1).des ~= '' and BaseLevelExpDataMgr.FunGetNeedExp(1, 1) > 0)");
    }

    private bool IsShown(string screen) => game.Game!.Ui.Children.Any(c => c.Address.EndsWith(screen));

    private void RunUntil(Func<bool> happened)
    {
        var clock = Stopwatch.StartNew();
        for (var last = TimeSpan.Zero; !happened(); Thread.Yield())
        {
            var now = clock.Elapsed;
            if (now.TotalSeconds > 30)
                throw new TimeoutException(string.Join('\n', log) + "\n" + string.Join(' ', game.Game!.Ui.Children.Select(c => c.Name + "@" + c.Address)));
            game.Game!.Frame((now - last).TotalSeconds);
            last = now;
        }
    }

    private void Note(LogLine line)
    {
        lock (log)
            log.Add(line.Text + line.Stack);
    }
}
