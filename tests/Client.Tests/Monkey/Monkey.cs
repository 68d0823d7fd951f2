using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Zaro;

/// <summary>
/// A monkey test: plays the game with random input from its first start, and is led home now and then. The seed determines its actions, the
/// server's random numbers and the arrival of responses, but not when loading threads finish. So two runs with the same seed can differ.
/// </summary>
internal sealed partial class Monkey : IDisposable
{
    private const double FrameSeconds = 0.06;
    private const int ShortPause = 6, ActionsWhileWaiting = 4, RecordedActions = 16, MaxHomeAttempts = 100, Floors = 3;

    /// <summary>Elements that lead home where Escape does not.</summary>
    private static readonly string[] HomeTargets = ["Pause/retreat", "Connecting/retry", "Btn_Sure"];

    private readonly TestBattle game;
    private readonly int seed;
    private readonly Queue<string> actions = [];

    /// <summary>Seeds each action separately, so that one which takes another course does not change all that follow.</summary>
    private readonly Random actionRandom;
    private Random random;
    private DelayedConnection? connection;

    public Monkey(int seed)
    {
        this.seed = seed;
        actionRandom = new Random(seed);
        random = new Random(seed);
        game = TestBattle.AtFirstStart(serverSeed: seed);
        game.ExpectsErrors = true;
    }

    /// <summary>Each error once, with the actions that led to it.</summary>
    public Dictionary<string, string> Errors { get; } = [];

    public VisitLog Visits { get; } = new();

    private static bool IsBattleLoading => SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>() is { IsLoaded: false };

    /// <summary>Whether the game is waiting for other threads, whose progress does not depend on game time.</summary>
    private static bool IsWaiting =>
        (VisitLog.Screen is "" && !Targets().Any()) || TestPlayerInput.Find("Connecting/waiting") is { Visible: true } || IsBattleLoading;

    /// <summary>
    /// Plays several sessions that end at home. The first is that of a new player; before each further one the army is put on a floor.
    /// </summary>
    public void Play(int sessions, int actionsPerSession)
    {
        try
        {
            if (seed % 2 == 1)
                StartFirstBattle();
            for (var outing = 0; outing < sessions; outing++)
            {
                if (outing > 0)
                    SetProgress(floor: 1 + (seed + outing) % Floors);
                for (var action = 0; action < actionsPerSession; action++)
                    Act();
                GoHome();
            }
        }
        catch (TimeoutException stuck)
        {
            NoteErrors();
            Note($"The monkey is stuck on the screen \"{VisitLog.Screen}\". {stuck.Message}");
        }
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The first battle comes only once, and a single Escape skips it. So half of the seeds start it directly; the others act at random.
    /// </summary>
    private void StartFirstBattle()
    {
        TestPlayerInput.Touch("Opening");
        TestPlayerInput.Touch("Deployment/fight");
        CheckState();
    }

    private void Act()
    {
        random = new Random(actionRandom.Next());
        PerformRandomAction(Actions);
        for (var left = random.Next(ActionsWhileWaiting); left > 0 && IsWaiting; left--)
            PerformRandomAction(HabitsWhileWaiting);
        AwaitScreen();
        if (VisitLog.Screen == "Floor" && Dungeon.IsOnFloor && !Dungeon.CanWalk)
            Note($"The army is stuck at {Dungeon.Map.GetRolePosition()} on floor {Dungeon.Data.GetCurrentFloor()}.");
    }

    private void GoHome()
    {
        random = new Random(actionRandom.Next());
        for (var left = MaxHomeAttempts;
            !TestPlayerInput.CanTouch("Home/battles") || game.Evaluate("Campaign.IsEntering()") is true;
            left--)
        {
            if (left == 0)
                throw new TimeoutException($"It has not reached home in {MaxHomeAttempts} attempts.");
            if (Open(HomeTargets).FirstOrDefault() is { } way)
                Touch(way);
            else
                Escape();
            RunFrames(ShortPause);
            AwaitScreen();
        }
    }

    /// <summary>Random play alone would never earn enough coins for ten cards, or beat a boss.</summary>
    private void SetProgress(int floor)
    {
        game.ChangeSavedPlayer(player =>
        {
            (player["role"]!["coin"], player["role"]!["gold"]) = (200_000, 200);
            foreach (var corps in player["corps"]!.AsArray())
                corps!["lv"] = Math.Max((int)corps["lv"]!, 15 * floor);
            var campaign = player["campaign"] ??= new JsonObject();
            campaign["Floor"] = floor;
            campaign["Passed"] = Floors - 1;
            campaign["Place"] = null;
        });
        CutConnection();
        RunFrames(ShortPause);
        AwaitScreen();
    }

    private void RunFrames(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            CheckState();
            Game.Current.Frame(FrameSeconds);
        }
    }

    private void AwaitScreen() => RealTime.RunUntil(() =>
    {
        CheckState();
        return !IsWaiting;
    });

    private void CheckState()
    {
        if (ZaroClient.app is not null)
            connection ??= SceneObject.Find("ClientApp")!.Add<DelayedConnection>();
        Visits.RecordVisit();
        NoteErrors();
    }

    private void NoteErrors() => game.TakeErrors().ForEach(Note);

    private void Note(string error) => Errors.TryAdd(error, $"Seed {seed}, after {string.Join(", ", actions)}:\n{error}");

    private void RecordAction(string action)
    {
        actions.Enqueue($"[{VisitLog.Screen}] {action}");
        if (actions.Count > RecordedActions)
            actions.Dequeue();
    }
}
