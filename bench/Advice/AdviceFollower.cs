using Engine;

namespace Bench;

/// <summary>
/// A player who does what the game's screens tell him, and nothing else. In the city he follows the arrows, and then presses "To battle!".
/// On a floor he goes where he sees an arrow, or else clicks the highlighted duty. After a defeat he does what the sentence says, if no
/// arrow leads there.
/// </summary>
internal sealed class AdviceFollower : IDisposable
{
    /// <summary>The subject of the last event of a player who has reached the ending.</summary>
    public const string Ending = "ending";

    /// <summary>Number of fights after which he gives up.</summary>
    private const int MaxFights = 100;

    /// <summary>Number of successive decisions without any effect after which he gives up.</summary>
    private const int MaxVainTurns = 8;

    /// <summary>The weapons that the forge shows first.</summary>
    private static readonly int[] FirstWeapons = [1, 2, 3, 4];

    private readonly TestBattle game;
    private readonly SimulatedPlayer player;
    private readonly AdviceReader reader;
    private readonly AdviceLog log;
    private readonly AdvisedFights fights;
    private readonly FloorWalk walk;
    private readonly CityErrands city;

    /// <summary>The last sentence that was compared with the arrow after it.</summary>
    private AdviceText? compared;

    /// <summary>Number of fights at the last silent return: one defeat counts once.</summary>
    private int silentSince;

    public AdviceFollower(int seed, bool isEager)
    {
        game = TestBattle.AtHome(seed);
        game.ExpectsErrors = true;
        player = new SimulatedPlayer(game, seed) { WeaponSet = FirstWeapons };
        reader = new AdviceReader(game);
        log = new AdviceLog(seed, reader);
        fights = new AdvisedFights(game, player, reader, log);
        walk = new FloorWalk(game, player, reader, fights);
        city = new CityErrands(game, player, reader, log, fights, isEager);
    }

    public void Dispose() => player.Dispose();

    /// <summary>Plays until he reaches the ending or gives up.</summary>
    public void Play()
    {
        log.ReportUnjudged();
        var reason = "";
        try
        {
            reason = PlayToEnd();
        }
        catch (Exception exception) when (exception is TimeoutException or InvalidOperationException)
        {
            reason = $"{exception.Message} Screen: {reader.Screen}";
        }
        var facts = reader.ReadFacts();
        log.Report(AdviceEventKind.End, facts.HasReachedEnding ? Ending : $"floor {facts.Floor}", reason);
    }

    /// <summary>Returns why he has given up; "" if he has reached the ending.</summary>
    private string PlayToEnd()
    {
        var (facts, vainTurns) = (reader.ReadFacts(), 0);
        while (!facts.HasReachedEnding)
        {
            var (before, fightsBefore) = (facts, fights.Count);
            Act();
            foreach (var error in game.TakeErrors())
                log.Report(AdviceEventKind.Error, error);
            facts = reader.ReadFacts();
            vainTurns = facts == before && fights.Count == fightsBefore ? vainTurns + 1 : 0;
            if (vainTurns == MaxVainTurns)
                return $"Nothing happens any more. Screen: {reader.Screen}, arrow: {reader.FindArrow()}, goal: {Dungeon.ArrowTarget}";
            if (fights.Count >= MaxFights)
                return $"{MaxFights} fights were not enough.";
        }
        return "";
    }

    private void Act()
    {
        walk.AwaitCalm();
        Time.Scale = 1f;
        game.Steps(4);
        if (reader.Screen == "Floor")
            ActOnFloor();
        else if (reader.Screen == "Home")
            ActInCity();
        else
            GoHome();
    }

    private void ActInCity()
    {
        if (reader.FindArrow() is { } arrow)
        {
            Judge(arrow);
            // What he has been told to do on a floor he remembers until he is there.
            if (city.Knows(arrow.Text))
                fights.Sentence = null;
            city.Follow(arrow);
        }
        else if (fights.Sentence is not { } sentence || !city.Follow(sentence))
            ReturnToFloor();
        else
            fights.Sentence = null;
    }

    private void ReturnToFloor()
    {
        ReportSilence();
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => Dungeon.IsOnFloor);
    }

    private void ReportSilence()
    {
        var facts = reader.ReadFacts();
        if (!facts.HasJustLost || facts.Improvements == "" || silentSince == fights.Count)
            return;
        silentSince = fights.Count;
        log.Report(AdviceEventKind.SilentReturn, facts.Improvements);
    }

    private void ActOnFloor()
    {
        // Finds what the army can reach here, which the judge needs after the next battle.
        reader.ReadFacts();
        if (reader.FindArrow() is { } arrow)
        {
            Judge(arrow);
            GoHome();
        }
        else
        {
            if (Dungeon.ArrowTarget is { } node)
                CompareWithGoal(node);
            if (FloorWalk.FindVisibleGoal() is { } goal)
                walk.GoTo(goal);
            else if (!walk.FollowDuty())
                GoHome();
        }
    }

    private void GoHome()
    {
        if (reader.Screen == "Floor")
        {
            log.Report(AdviceEventKind.TripHome, "");
            TestPlayerInput.Touch("Floor/back");
        }
        else
            game.Run("Screens.Show 'Home'");
        game.Await(() => reader.Screen == "Home");
    }

    private void CompareWithGoal(int node)
    {
        var name = reader.NameOf(node);
        CompareWithSentence($"leads to {name}", sentence => !city.Knows(sentence)
            && (node == fights.Victor || reader.IsGate(node) || sentence.Text.Contains(name, StringComparison.OrdinalIgnoreCase)));
    }

    private void Judge(AdviceArrow arrow)
    {
        log.Judge(arrow.Text);
        CompareWithSentence($"says \"{arrow.Text.Text}\"", sentence => sentence.Mentions(arrow.Text.Subject));
    }

    /// <summary>Reports the sentence after a defeat as false if the next arrow says something else.</summary>
    private void CompareWithSentence(string arrow, Func<AdviceText, bool> agrees)
    {
        if (fights.Sentence is { } sentence && !ReferenceEquals(sentence, compared) && !agrees(sentence))
            log.Report(sentence, $"the next arrow {arrow}");
        compared = fights.Sentence;
    }
}
