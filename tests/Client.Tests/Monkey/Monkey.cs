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
    private const int ShortPause = 6, DeedsWhileWaiting = 4, DeedsRemembered = 16, TriesToGetHome = 100, Floors = 3;

    /// <summary>What leads on towards home where Escape does not.</summary>
    private static readonly string[] WaysOut = ["Pause/retreat", "Connecting/retry", "Btn_Sure"];

    private readonly TestBattle game;
    private readonly int seed;
    private readonly Queue<string> deeds = [];

    /// <summary>Seeds each deed, so that one which takes another course does not change all after it.</summary>
    private readonly Random fate;
    private Random random;
    private SlowLine? line;

    public Monkey(int seed)
    {
        (this.seed, fate, random) = (seed, new Random(seed), new Random(seed));
        game = TestBattle.AtFirstStart(serverSeed: seed);
        game.ExpectsErrors = true;
    }

    /// <summary>Each error once, with the deeds that led to it.</summary>
    public Dictionary<string, string> Errors { get; } = [];

    public Sights Seen { get; } = new();

    private static bool IsBattleLoading => SceneObject.Find("EnvironmentRoot/BattleRoot")?.Get<BattleManager>() is { IsLoaded: false };

    /// <summary>The game waits for threads, which do not go by its clock.</summary>
    private static bool IsWaiting =>
        (Sights.Screen is "" && !Targets().Any()) || Finger.Find("Connecting/waiting") is { Visible: true } || IsBattleLoading;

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
                    Promote(floor: 1 + (seed + outing) % Floors);
                for (var deed = 0; deed < deedsEach; deed++)
                    Act();
                GoHome();
            }
        }
        catch (TimeoutException stuck)
        {
            NoteErrors();
            Note($"The monkey is stuck on the screen \"{Sights.Screen}\". {stuck.Message}");
        }
    }

    public void Dispose() => game.Dispose();

    /// <summary>It comes only once, and one Escape throws it away. The other seeds romp through the launch instead.</summary>
    private void BeginTheFirstFight()
    {
        Finger.Touch("Opening");
        Finger.Touch("Deployment/fight");
        Look();
    }

    private void Act()
    {
        random = new Random(fate.Next());
        Indulge(Habits);
        for (var left = random.Next(DeedsWhileWaiting); left > 0 && IsWaiting; left--)
            Indulge(HabitsWhileWaiting);
        AwaitScreen();
        if (Sights.Screen == "Floor" && Dungeon.IsOnFloor && !Dungeon.CanWalk)
            Note($"The army is stuck at {Dungeon.Map.GetRolePosition()} on floor {Dungeon.Data.GetCurrentFloor()}.");
    }

    private void GoHome()
    {
        random = new Random(fate.Next());
        for (var left = TriesToGetHome; !Finger.CanTouch("Home/battles") || game.Ask("Campaign.IsEntering()") is true; left--)
        {
            if (left == 0)
                throw new TimeoutException("There is no way home.");
            if (Open(WaysOut).FirstOrDefault() is { } way)
                Touch(way);
            else
                Escape();
            Watch(ShortPause);
            AwaitScreen();
        }
    }

    /// <summary>By itself the monkey would never earn enough for ten cards, or beat a boss.</summary>
    private void Promote(int floor)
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
        Watch(ShortPause);
        AwaitScreen();
    }

    private void Watch(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Look();
            Game.Current.Frame(FrameSeconds);
        }
    }

    private void AwaitScreen() => RealTime.Until(() =>
    {
        Look();
        return !IsWaiting;
    });

    private void Look()
    {
        if (ZaroClient.app is not null)
            line ??= SceneObject.Find("ClientApp")!.Add<SlowLine>();
        Seen.LookAround();
        NoteErrors();
    }

    private void NoteErrors() => game.TakeErrors().ForEach(Note);

    private void Note(string error) => Errors.TryAdd(error, $"Seed {seed}, after {string.Join(", ", deeds)}:\n{error}");

    private void Remember(string deed)
    {
        deeds.Enqueue($"[{Sights.Screen}] {deed}");
        if (deeds.Count > DeedsRemembered)
            deeds.Dequeue();
    }
}
