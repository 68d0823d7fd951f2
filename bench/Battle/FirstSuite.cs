using System.Diagnostics;
using System.Globalization;
using Desktop;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Speed directly after the game's start. Each figure comes from new processes, so that no code is compiled and no cache is filled. Must
/// run in the project's folder.
/// </summary>
internal static class FirstSuite
{
    private const string Program = "bench/bin/Release/net10.0/Bench", GameProgram = "src/Desktop/bin/Release/net10.0/Desktop";
    private const string Content = "build/content";
    private const int Starts = 5;
    private const float Timeout = 60f, CitySeconds = 5f, DeploymentSeconds = 2f, ResultSeconds = 1f;

    /// <summary>The measurements that run in a process of their own, by the first argument that the process gets.</summary>
    public static readonly Dictionary<string, Action<string[]>> FirstRunCases = new()
    {
        ["first-skip"] = args => Skip(args[0]),
        ["first-battle"] = args => MeasureWorstFrame(args[0]),
        ["first-screen"] = args => Start(args[0]),
    };

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            Measure.Print("first_skip_speed", RunInSecondProcess("first-skip", folder + "/skip"), "game s/s");
            if (!Measure.HasDisplay("worst frames, home_screen_s and play_adds_s"))
                return;
            using (new AwakeProcessors())
                foreach (var name in (string[])["ever_first_worst_frame_ms", "first_worst_frame_ms"])
                    Measure.Print(name, RunInNewProcess("first-battle", folder + "/watch"), "ms");
            ContentBuilder.ContentBuild.RunWithUpdate("content", Content);
            Measure.Print("home_screen_s", Measure.Median(Starts, () => RunInNewProcess("first-screen", folder + "/data")), "s");
            Measure.Print("play_adds_s",
                Measure.Median(Starts, () => TimeToRejectArguments("./play") - TimeToRejectArguments(GameProgram)) / 1000, "s");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Measures how fast the first battle is skipped.</summary>
    private static void Skip(string folder)
    {
        DotNetJitProfile.Start(folder);
        using var battle = BattleSuite.StartInCity(DotNetJitProfile.RecordFirstBattle);
        battle.Load(BattleSuite.Armies);
        PrintValue(BattleSuite.FightOnce(battle).Speed);
    }

    /// <summary>
    /// Measures the longest time between two frames: in the city, from the touch on "Fight!" to the result, and in the city again. Loading
    /// is excluded; it has its own figures.
    /// </summary>
    private static void MeasureWorstFrame(string folder)
    {
        DotNetJitProfile.Start(folder);
        using var window = new GameWindow("First battle");
        using var battle = BattleSuite.StartInCity(game =>
        {
            DotNetJitProfile.RecordFirstBattle(game);
            window.Attach(game);
        });
        RealTime.Frame = _ => window.Frame(Game.Current);
        var (shown, longest) = (0L, 0.0);
        Game.Current.Drawing += () =>
        {
            var now = Stopwatch.GetTimestamp();
            longest = Math.Max(longest, shown == 0 ? 0 : Stopwatch.GetElapsedTime(shown, now).TotalMilliseconds);
            shown = now;
        };

        RunFor(CitySeconds);
        var worst = longest;
        battle.Load(BattleSuite.Armies);
        RunFor(DeploymentSeconds);
        longest = 0;
        TestPlayerInput.Touch("Deployment/fight");
        RealTime.RunUntil(() => TestPlayerInput.CanTouch("Result/home"));
        RunFor(ResultSeconds);
        worst = Math.Max(worst, longest);
        battle.Leave();
        RunFor(ResultSeconds);
        longest = 0;
        RunFor(CitySeconds);
        PrintValue(Math.Max(worst, longest));
    }

    private static void RunFor(double seconds)
    {
        var clock = Stopwatch.StartNew();
        RealTime.RunUntil(() => clock.Elapsed.TotalSeconds > seconds);
    }

    /// <summary>Measures the time from the start of the process, which also starts the server, until the home screen is open.</summary>
    private static void Start(string data)
    {
        var server = LocalServerProcess.Start(Content + "/update/pkg", data + "/players")!;
        DotNetJitProfile.Start(data + "/compiled");
        GameFolders.Package = Path.GetFullPath(Content + "/game.zip");
        GameFolders.Data = data;
        AppConst.AccountServer = server;
        using var window = new GameWindow("First screen");
        using var game = new Game();
        DotNetJitProfile.RecordFirstBattle(game);
        Preferences.Open(data + "/preferences.json");
        InstalledGame.SkipFirstStart();
        game.Scenes.Load(0);
        window.Attach(game);
        while (!game.Ui.Children.Any(screen => screen.Name == "Home") && Time.RealNow < Timeout)
            window.Frame(game);
        if (Time.RealNow >= Timeout)
            throw new TimeoutException($"The home screen has not opened within {Timeout} s.");
        PrintValue((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds);
    }

    private static void PrintValue(double value) => Console.WriteLine(value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Runs a measurement in two processes, one after the other, and returns the second result. The first run only records the JIT profile.
    /// </summary>
    private static double RunInSecondProcess(params string[] args)
    {
        RunInNewProcess(args);
        return RunInNewProcess(args);
    }

    private static double RunInNewProcess(params string[] args)
    {
        using var process = Process.Start(new ProcessStartInfo(Program, args) { RedirectStandardOutput = true })!;
        return double.Parse(process.StandardOutput.ReadToEnd().TrimEnd().Split('\n')[^1], CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Milliseconds until a program has rejected its arguments. Both programs exit at once: the script accepts these arguments and the game
    /// rejects them, since "." is not a number.
    /// </summary>
    private static double TimeToRejectArguments(string program) => Measure.Time(() =>
    {
        using var process = Process.Start(new ProcessStartInfo(program, ["--seconds", "."]) { RedirectStandardError = true })!;
        process.StandardError.ReadToEnd();
        process.WaitForExit();
    });
}
