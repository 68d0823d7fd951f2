using System.Diagnostics;
using Desktop;
using Engine;
using GameHost;

namespace Bench;

/// <summary>
/// Battles of the full client with the sample game's content: twelve troops of thirty soldiers a side, with all skills and both commanders.
/// </summary>
internal static class BattleSuite
{
    private const int Runs = 5;
    private const int TroopSize = 30;
    private const int StepsPerFrame = 20;
    private const float PeakSeconds = 8f;
    private const int PeakFrames = (int)(PeakSeconds / Time.FixedStep / StepsPerFrame);

    /// <summary>In the order of <see cref="TestBattle.Army"/>.</summary>
    private static readonly int[] Own = [201, 103, 102, 301, 101, 202, 302, 401, 402, 502, 501, 403];
    private static readonly int[] Enemy = [102, 201, 203, 303, 103, 101, 304, 402, 401, 503, 502, 403];

    public static readonly string Armies = $"{{ own = {{ {Army(Own)}, hero = 2 }}, enemy = {{ {Army(Enemy)} }}, seconds = 0 }}";

    private static string Army(int[] kinds) => TestBattle.Army(kinds) + ", weapons = { 1, 2, 3, 4 }";

    /// <summary>Script that gives each corps of both armies the same number of soldiers, whatever its size in the game.</summary>
    private static string TroopSizeScript(int soldiers) => $$"""
        local block = { eid = 99, space = 0.7, row = 6, col = 6, count = 36, maxCount = 36 }
        for slot = 1, 36 do block[slot] = slot == 33 and 2 or 1 end
        table.insert(EmbattleConfig, block)
        for _, id in ipairs { {{string.Join(", ", Own.Union(Enemy))}} } do
          CorpsRows[id].formation, CorpsRows[id].value1 = block.eid, {{soldiers - 1}}
        end
        """;

    public static void Run()
    {
        // Both sizes use the same corps, since kinds differ in cost. They alternate, so that machine load and JIT state affect both alike.
        // The first round is a warm-up.
        var rounds = Enumerable.Range(0, Runs + 1).Select(_ => (Full: Fight(TroopSize), Half: Fight(TroopSize / 2))).ToList()[1..];
        var (full, half) = (MedianOf(rounds.Select(round => round.Full)), MedianOf(rounds.Select(round => round.Half)));
        Measure.Print("soldiers", full.Soldiers, "on the field");
        Measure.Print("step_ms", full.StepMilliseconds, "ms");
        Measure.Print("skip_speed", full.Speed, "game s/s");
        Measure.Print("step_bytes", full.StepBytes, "bytes");
        Measure.Print("growth", full.StepMilliseconds / half.StepMilliseconds, "times");
        if (Measure.HasDisplay("battle_fps and load_s"))
            MeasureSteps(full.HeaviestFrom);
    }

    private static Outcome MedianOf(IEnumerable<Outcome> outcomes) => outcomes.OrderBy(o => o.StepMilliseconds).ElementAt(Runs / 2);

    /// <summary>
    /// Starts the game in the city, with troops of full size, ready to load <see cref="Armies"/>.
    /// <paramref name="show"/> attaches a window.
    /// </summary>
    public static TestBattle StartInCity(Action<Game> show) => new(null, TroopSizeScript(TroopSize), show);

    /// <summary>Measures the second run of a battle between troops of this size; the first run fills the pools.</summary>
    private static Outcome Fight(int troopSize)
    {
        using var battle = new TestBattle(Armies, TroopSizeScript(troopSize), show: _ => { });
        FightOnce(battle);
        battle.Restart();
        return FightOnce(battle);
    }

    /// <summary>
    /// Measures a battle with bars, numbers and effects, which skipping would omit. The work of a frame counts towards its steps.
    /// </summary>
    public static Outcome FightOnce(TestBattle battle)
    {
        var soldiers = battle.Soldiers(Camp.Self).Count + battle.Soldiers(Camp.Enemy).Count;
        var frames = new List<(double Milliseconds, long Bytes)>(10_000);
        Begin(battle);
        for (Time.Scale = StepsPerFrame; !battle.Logic.IsOverFight;)
        {
            var (start, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            Game.Current.Frame(Time.FixedStep);
            frames.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes));
        }
        var from = Enumerable.Range(0, frames.Count - PeakFrames)
            .MaxBy(i => frames.GetRange(i, PeakFrames).Sum(f => f.Milliseconds));
        var heaviest = frames.GetRange(from, PeakFrames);
        return new Outcome(
            soldiers,
            from * StepsPerFrame,
            heaviest.Average(f => f.Milliseconds) / StepsPerFrame,
            heaviest.Average(f => f.Bytes) / StepsPerFrame,
            StepsPerFrame * Time.FixedStep * 1000 / frames.Average(f => f.Milliseconds));
    }

    private static void MeasureSteps(int fromStep)
    {
        using var window = new GameWindow("Battle");
        using var battle = StartInCity(window.Attach);
        RealTime.Frame = _ => window.Frame(Game.Current);
        Measure.Print("load_s", Measure.Time(() => battle.Load(Armies)) / 1000, "s");
        Screen.FrameRate = 0;
        Begin(battle);
        for (var end = Time.Steps + fromStep; Time.Steps < end;)
            window.Frame(Game.Current);
        var (frames, start) = (Time.Frames, Time.RealNow);
        for (var end = Time.Now + PeakSeconds; Time.Now < end;)
            window.Frame(Game.Current);
        Measure.Print("battle_fps", (Time.Frames - frames) / (Time.RealNow - start), "1/s");
        window.Frame(Game.Current, screenshotPath: "build/battle.png");
    }

    private static void Begin(TestBattle battle) => battle.Fight().Run("Screens.Show 'Fight'");

    /// <summary>The figures of one battle. Those of a step are from its most expensive <see cref="PeakSeconds"/> seconds.</summary>
    /// <param name="HeaviestFrom">The step at which these seconds begin.</param>
    public sealed record Outcome(int Soldiers, int HeaviestFrom, double StepMilliseconds, double StepBytes, double Speed);
}
