using System.Text.Json.Nodes;
using Engine;
using GameHost;
using Zaro;

/// <summary>
/// Plays the game from its first start without understanding it, and is brought home now and then. The seed decides what it does, the
/// server's luck and when answers arrive, but not when a thread has finished loading: after that two runs can part.
/// </summary>
internal sealed partial class Monkey : IDisposable
{
    private const double FrameSeconds = 0.06;
    private const int ShortPause = 6, ActionsWhileWaiting = 4, RecordedActions = 16, MaxHomeAttempts = 100, Floors = 3;

    /// <summary>What leads on towards home where Escape does not.</summary>
    private static readonly string[] HomeTargets = ["Pause/retreat", "Connecting/retry", "Btn_Sure"];

    private readonly TestBattle game;
    private readonly int seed;
    private readonly Queue<string> actions = [];

    /// <summary>Seeds each deed, so that one which takes another course does not change all after it.</summary>
    private readonly Random actionRandom;
    private Random random;
    private DelayedConnection? connection;

    public Monkey(int seed)
    {
        (this.seed, actionRandom, random) = (seed, new Random(seed), new Random(seed));
        game = TestBattle.AtFirstStart(serverSeed: seed);
        game.ExpectsErrors = true;
    }

    /// <summary>Each error once, with the deeds that led to it.</summary>
    public Dictionary<string, string> Errors { get; } = [];

    public VisitLog Visits { get; } = new();

    private static bool IsBattleLoading => SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>() is { IsLoaded: false };

    /// <summary>The game waits for threads, which do not go by its clock.</summary>
    private static bool IsWaiting =>
        (VisitLog.Screen is "" && !Targets().Any()) || TestPlayerInput.Find("Connecting/waiting") is { Visible: true } || IsBattleLoading;

    /// <summary>Goes out so many times. The first outing is a new player's; for each further one the army is put on a floor.</summary>
    public void Play(int outings, int deedsEach)
    {
        try
        {
            if (seed % 2 == 1)
                BeginTheFirstFight();
            for (var outing = 0; outing < outings; outing++)
            {
                if (outing > 0)
                    SetProgress(floor: 1 + (seed + outing) % Floors);
                for (var deed = 0; deed < deedsEach; deed++)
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

    /// <summary>It comes only once, and one Escape throws it away. The other seeds romp through the launch instead.</summary>
    private void BeginTheFirstFight()
    {
        TestPlayerInput.Touch("Opening");
        TestPlayerInput.Touch("Deployment/fight");
        CheckState();
    }

    private void Act()
    {
        random = new Random(actionRandom.Next());
        PerformRandomAction(Habits);
        for (var left = random.Next(ActionsWhileWaiting); left > 0 && IsWaiting; left--)
            PerformRandomAction(HabitsWhileWaiting);
        AwaitScreen();
        if (VisitLog.Screen == "Floor" && Dungeon.IsOnFloor && !Dungeon.CanWalk)
            Note($"The army is stuck at {Dungeon.Map.GetRolePosition()} on floor {Dungeon.Data.GetCurrentFloor()}.");
    }

    private void GoHome()
    {
        random = new Random(actionRandom.Next());
        for (var left = MaxHomeAttempts; !TestPlayerInput.CanTouch("Home/battles")
            || game.Evaluate("Campaign.IsEntering()") is true; left--)
        {
            if (left == 0)
                throw new TimeoutException("There is no way home.");
            if (Open(HomeTargets).FirstOrDefault() is { } way)
                Touch(way);
            else
                Escape();
            RunFrames(ShortPause);
            AwaitScreen();
        }
    }

    /// <summary>By itself the monkey would never earn enough for ten cards, or beat a boss.</summary>
    private void SetProgress(int floor)
    {
        game.ChangeSavedPlayer(player =>
        {
            (player["role"]!["coin"], player["role"]!["gold"]) = (200_000, 200);
            foreach (var corps in player["corps"]!.AsArray())
                corps!["lv"] = Math.Max((int)corps["lv"]!, 15 * floor);
            var campaign = player["campaign"] ??= new JsonObject();
            (campaign["Floor"], campaign["Passed"], campaign["Place"]) = (floor, Floors - 1, null);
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

    private void RecordAction(string deed)
    {
        actions.Enqueue($"[{VisitLog.Screen}] {deed}");
        if (actions.Count > RecordedActions)
            actions.Dequeue();
    }
}
