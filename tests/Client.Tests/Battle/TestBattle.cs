using System.Text.Json.Nodes;
using Engine;
using GameHost;

/// <summary>
/// The sample game without a window, led from home into a battle and stepped from there. Whatever the game logs as an error is
/// thrown at the next step. It knows nothing of the test framework, so that benchmarks can use it too.
/// </summary>
internal sealed class TestBattle : IDisposable
{
    /// <summary>The places that corps are put in when only their kinds are given: the middle of the front first.</summary>
    private static readonly int[] Places = [2, 3, 1, 4, 6, 7, 5, 8, 10, 11, 9, 12];

    /// <summary>Steps before which other threads may finish what a battle loads meanwhile.</summary>
    private const int StepsBetweenYields = 10;

    private readonly InstalledGame game;
    private readonly List<string> errors = [];

    /// <summary>Loads a battle of these kinds of corps on the meadow, without a limit of time.</summary>
    public TestBattle(int[] own, int[] enemy, string tables = "")
        : this($"{{ own = {{ {Army(own)} }}, enemy = {{ {Army(enemy)} }}, seconds = 0 }}", tables)
    {
    }

    /// <param name="battle">A battle as "content/lua/Battle/Validation.lua" tells it; null stays at home.</param>
    /// <param name="tables">Script that runs after the game's own tables: more corps and skills, or changes to them.</param>
    /// <param name="show">Gives the game its window.</param>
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

    /// <summary>Errors do not end the test; it looks at <see cref="TakeErrors"/> itself.</summary>
    public bool ExpectsErrors { get; set; }

    /// <summary>The game goes on when a test is done with it; only its errors are looked at.</summary>
    public bool IsShared { get; set; }

    /// <summary>The game as a new player starts it, before the opening clip.</summary>
    public static TestBattle AtFirstStart(int serverSeed = 1) => new(serverSeed, showsOpening: true);

    /// <summary>The game of a new player who has seen the opening, and is at home.</summary>
    public static TestBattle AtHome(int serverSeed)
    {
        var game = new TestBattle(serverSeed, showsOpening: false);
        game.DisposeOnFailure(game.AwaitHome);
        return game;
    }

    /// <summary>"[2] = 101, [3] = 401", to be put between the braces of an army.</summary>
    public static string Army(params int[] kinds) => string.Join(", ", kinds.Select((kind, i) => $"[{Places[i]}] = {kind}"));

    public List<CTroop> Troops(Camp camp) => [.. Director.TroopObjDic.Values.Where(troop => troop.Camp == (int)camp)];

    /// <summary>Also the dead, until they have left the field.</summary>
    public List<CUnit> Soldiers(Camp camp) => [.. Troops(camp).SelectMany(troop => troop.UnitsMap.Values)];

    /// <summary>Where every soldier stands and how he is, a line each: equal for two fights that went alike.</summary>
    public string[] Fingerprint() =>
        [.. Soldiers(Camp.Self).Concat(Soldiers(Camp.Enemy)).Select(soldier => $"{soldier.Position} {soldier.CurHp}/{soldier.MaxHp}")];

    public void Run(string script) => InstanceManager.Lua.DoString(script);

    /// <summary>The value of an expression of the scripts.</summary>
    public object? Evaluate(string expression)
    {
        Run($"function TestAnswer() return {expression} end");
        return InstanceManager.Lua.CallFunction("TestAnswer")?.FirstOrDefault();
    }

    /// <summary>The numbers under which a table of the scripts has its rows, rising.</summary>
    public int[] KeysOf(string table)
    {
        using var rows = InstanceManager.Lua.GetLuaTable(table)!;
        return [.. rows.Entries().Select(row => Convert.ToInt32(row.Key)).Order()];
    }

    /// <summary>From home to the deployment.</summary>
    public void Load(string battle) => StartFromScript($"Battle.Start({battle})");

    /// <summary>To the deployment of the battle into which a script leads.</summary>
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
    }

    /// <summary>Ends the program and starts it again, for the same player.</summary>
    public void RestartProgram() => Launch("", show: null);

    /// <inheritdoc cref="InstalledGame.ChangeSavedPlayer"/>
    public void ChangeSavedPlayer(Action<JsonNode> change) => game.ChangeSavedPlayer(change);

    public void AwaitHome() => Await(() => TestPlayerInput.Find("Home") is not null);

    /// <summary>Ends the deployment. The same seed gives the same fight.</summary>
    public TestBattle Fight(int seed = 1)
    {
        Director.SetServerRandom(seed);
        Director.fightStart();
        return this;
    }

    public void Steps(int count)
    {
        Game.Current.RunSteps(count);
        Check();
    }

    public void Seconds(float seconds)
    {
        RealTime.WaitForOtherThreads();
        Steps(Time.StepsFor(seconds));
    }

    /// <summary>Steps until something has happened, which it must within so many seconds of the game.</summary>
    public void StepUntil(Func<bool> happened, float seconds = 300f)
    {
        for (var left = Time.StepsFor(seconds); !happened(); Steps(1))
        {
            if (left % StepsBetweenYields == 0)
                RealTime.WaitForOtherThreads();
            if (left-- == 0)
                throw new TimeoutException($"What the test waits for has not come in {seconds} s of the battle.");
        }
    }

    /// <summary>Steps until the wave is decided, and gives who has won the battle; 0 when another wave follows.</summary>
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

    private void AwaitDeployment()
    {
        Await(() => SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>() is { IsLoaded: true });
        Director = SceneObject.Find("EnvironmentRoot/BattleRoot")!.Get<BattleManager>()!;
    }

    /// <summary>Nobody disposes of a game that could not be set up.</summary>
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
