using System.Text.Json.Nodes;
using Engine;
using GameHost;

/// <summary>
/// The sample game without a window. It loads battles from the home screen and runs their steps. Errors that the game logs are thrown at
/// the next step. Does not use the test framework, so that benchmarks can use it too.
/// </summary>
internal sealed class TestBattle : IDisposable
{
    /// <summary>The slots of corps when only their ids are given, starting in the middle of the front rank.</summary>
    private static readonly int[] Places = [2, 3, 1, 4, 6, 7, 5, 8, 10, 11, 9, 12];

    /// <summary>Steps between two waits for other threads, which may still be loading something.</summary>
    private const int StepsBetweenYields = 10;

    private readonly InstalledGame game;
    private readonly List<string> errors = [];

    /// <summary>Loads a battle of these corps on the meadow, without a time limit.</summary>
    public TestBattle(int[] own, int[] enemy, string tables = "")
        : this($"{{ own = {{ {Army(own)} }}, enemy = {{ {Army(enemy)} }}, seconds = 0 }}", tables)
    {
    }

    /// <param name="battle">A battle as described in "content/lua/Battle/Validation.lua"; null stays on the home screen.</param>
    /// <param name="tables">Script that runs after the game's own tables: more corps and skills, or changes to them.</param>
    /// <param name="show">Attaches a window to the game.</param>
    public TestBattle(string? battle, string tables = "", Action<Game>? show = null)
    {
        game = new InstalledGame(isUpdating: false).WithResources();
        Log.Written += RecordError;
        DisposeOnFailure(() =>
        {
            Launch(tables, show);
            if (battle is not null)
                Load(battle);
        });
    }

    private TestBattle(int serverSeed, bool showsOpening)
    {
        game = new InstalledGame(isUpdating: false, serverSeed) { ShowsOpening = showsOpening };
        Log.Written += RecordError;
        DisposeOnFailure(() => game.Start());
    }

    public BattleManager Director { get; private set; } = null!;

    /// <summary>The folder in which the servers find the game's tables.</summary>
    public string UpdateFolder => game.UpdateFolder;

    public BattlefieldLogic Logic => Director.GetBattlefieldLodgic();

    /// <summary>Whether logged errors are left for the test to check with <see cref="TakeErrors"/>, instead of being thrown.</summary>
    public bool ExpectsErrors { get; set; }

    /// <summary>Whether the game stays open after a test; Dispose then only checks for errors.</summary>
    public bool IsShared { get; set; }

    /// <summary>Starts the game as a new player, before the opening clip.</summary>
    public static TestBattle AtFirstStart(int serverSeed = 1) => new(serverSeed, showsOpening: true);

    /// <summary>Starts the game as a new player who has seen the opening, and waits for the home screen.</summary>
    public static TestBattle AtHome(int serverSeed)
    {
        var game = new TestBattle(serverSeed, showsOpening: false);
        game.DisposeOnFailure(game.AwaitHome);
        return game;
    }

    /// <summary>The corps of an army as Lua entries, such as "[2] = 101, [3] = 401".</summary>
    public static string Army(params int[] kinds) => string.Join(", ", kinds.Select((kind, i) => $"[{Places[i]}] = {kind}"));

    public List<CTroop> Troops(Camp camp) => [.. Director.TroopObjDic.Values.Where(troop => troop.Camp == (int)camp)];

    /// <summary>Includes dead soldiers until their bodies are removed.</summary>
    public List<CUnit> Soldiers(Camp camp) => [.. Troops(camp).SelectMany(troop => troop.UnitsMap.Values)];

    /// <summary>The position and health of every soldier, one per line: equal for two identical battles.</summary>
    public string[] Fingerprint() =>
        [.. Soldiers(Camp.Self).Concat(Soldiers(Camp.Enemy)).Select(soldier => $"{soldier.Position} {soldier.CurHp}/{soldier.MaxHp}")];

    public void Run(string script) => InstanceManager.Lua.DoString(script);

    /// <summary>Evaluates a Lua expression.</summary>
    public object? Evaluate(string expression)
    {
        Run($"function TestAnswer() return {expression} end");
        return InstanceManager.Lua.CallFunction("TestAnswer")?.FirstOrDefault();
    }

    /// <summary>The numeric keys of a Lua table, in ascending order.</summary>
    public int[] KeysOf(string table)
    {
        using var rows = InstanceManager.Lua.GetLuaTable(table)!;
        return [.. rows.Entries().Select(row => Convert.ToInt32(row.Key)).Order()];
    }

    /// <summary>Loads a battle from the home screen, up to its deployment.</summary>
    public void Load(string battle) => StartFromScript($"Battle.Start({battle})");

    /// <summary>Runs a script that starts a battle, and waits for its deployment.</summary>
    public void StartFromScript(string script)
    {
        Run(script);
        AwaitDeployment();
    }

    public void Restart()
    {
        Run("Battle.Restart()");
        AwaitDeployment();
    }

    public void Leave()
    {
        Run("Battle.Leave()");
        AwaitHome();
        Director = null!; // so that it can be freed
    }

    /// <summary>Restarts the program for the same player.</summary>
    public void RestartProgram() => Launch("", show: null);

    /// <inheritdoc cref="InstalledGame.ChangeSavedPlayer"/>
    public void ChangeSavedPlayer(Action<JsonNode> change) => game.ChangeSavedPlayer(change);

    public void AwaitHome() => Await(() => TestPlayerInput.Find("Home") is not null);

    /// <summary>Waits until a battle that has been started is ready for its deployment.</summary>
    public void AwaitDeployment()
    {
        Await(() => SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>() is { IsLoaded: true });
        Director = SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;
    }

    /// <summary>Ends the deployment and starts the fight. The same seed gives the same fight.</summary>
    public TestBattle Fight(int seed = 1)
    {
        Director.SetServerRandom(seed);
        Director.fightStart();
        return this;
    }

    public void Steps(int count)
    {
        for (var target = Time.Steps + count; Time.Steps < target;)
        {
            // Game.RunSteps would run very long frames while the game is paused, in which requests to the server time out.
            if (Time.Scale == 0f)
                RealTime.Frame(0.1);
            else
                Game.Current.RunSteps(1);
        }
        Check();
    }

    public void Seconds(float seconds)
    {
        RealTime.WaitForOtherThreads();
        Steps(Time.StepsFor(seconds));
    }

    /// <summary>Runs steps until the condition holds, for at most this much game time.</summary>
    public void StepUntil(Func<bool> happened, float seconds = 300f)
    {
        for (var left = Time.StepsFor(seconds); !happened(); Steps(1))
        {
            if (left % StepsBetweenYields == 0)
                RealTime.WaitForOtherThreads();
            if (left-- == 0)
                throw new TimeoutException($"The expected condition did not occur within {seconds} s of game time.");
        }
    }

    /// <summary>Runs steps until the wave is decided. Returns the winner of the battle; 0 if another wave follows.</summary>
    public Camp FightToEnd(float seconds = 300f)
    {
        StepUntil(() => Logic.IsOverFight, seconds);
        return (Camp)Logic.FightResult;
    }

    /// <inheritdoc cref="RealTime.RunUntil"/>
    public void Await(Func<bool> happened) => RealTime.RunUntil(() =>
    {
        Check();
        return happened();
    });

    /// <summary>Returns the logged errors and clears them.</summary>
    public List<string> TakeErrors()
    {
        lock (errors)
        {
            List<string> taken = [.. errors];
            errors.Clear();
            return taken;
        }
    }

    public void Dispose()
    {
        if (!IsShared)
            Close();
        Check();
    }

    private void Launch(string tables, Action<Game>? show)
    {
        game.Start(show);
        Await(() => Facade.ContainManager(ManagerName.Lua));
        Run($$"""
            local load = require
            function require(name)
              if name == "Tables.Lookups" then (function() {{tables}}
              end)() end
              return load(name)
            end
            """);
        AwaitHome();
    }

    /// <summary>Closes the game if its set-up fails, since the caller then gets no object to dispose of.</summary>
    private void DisposeOnFailure(Action isReady)
    {
        try
        {
            isReady();
        }
        catch
        {
            Close();
            throw;
        }
    }

    private void Close()
    {
        game.Dispose();
        Log.Written -= RecordError;
    }

    private void Check()
    {
        if (errors.Count > 0 && !ExpectsErrors)
            throw new InvalidOperationException($"The game has logged:\n{string.Join('\n', TakeErrors().Distinct().Take(5))}");
    }

    private void RecordError(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error)
            lock (errors)
                errors.Add($"{entry.Text}\n{entry.Stack}");
    }
}
