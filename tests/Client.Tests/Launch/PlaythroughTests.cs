/*
 * Plays one continuous game from the opening to the challenges, restarts the program and compares
 * what the player owns. The private methods are chapters of a single test and depend on their
 * order: each begins on the home screen that the one before has left, with its coins, corps and
 * progress. Actions go through TestPlayerInput, while game.Evaluate reads Lua expressions only to
 * check results. Waiting is done by stepping the game until a screen or object appears or
 * vanishes.
 */
using System.Numerics;
using Engine;
using Xunit;

/// <summary>Plays through the whole game as a new player, only by touches and keys.</summary>
public sealed class PlaythroughTests : IDisposable
{
    /// <summary>
    /// Ids of two nodes on the dungeon floor, used to find their objects, their coins and their
    /// entries in Campaign.Done.
    /// </summary>
    private const int Scouts = 103, Box = 105;

    private readonly TestBattle game = TestBattle.AtFirstStart();

    public void Dispose() => game.Dispose();

    [Fact]
    public void New_player_can_play_through_the_game_and_keeps_his_progress()
    {
        WatchTheFirstBattle();
        WinAFightAndOpenABox();
        RecruitAndLineUp();
        HuntOnTheWorldMap();
        // The numbers are the battle kinds that the scripts must report after the march from each
        // building.
        foreach (var (building, kind) in new[] { ("arena", 2), ("tower", 4), ("boss", 8), ("defence", 9) })
            TakeUpTheChallenge(building, kind);

        var belongings = Belongings();
        game.RestartProgram();
        Assert.Equal(belongings, Belongings());
        // The finished nodes are checked only after the floor has been opened again in the
        // restarted program.
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => Dungeon.IsOnFloor);
        Assert.Equal(true, game.Evaluate($"Campaign.Done[{Scouts}] and Campaign.Done[{Box}]"));
    }

    private void WatchTheFirstBattle()
    {
        TestPlayerInput.Touch("Opening");
        Await("Deployment/Pointer");
        // Leaves the first battle before it is fought. The hint must then send the player back,
        // and the deployment must show its pointer again.
        TestPlayerInput.Press(Key.Escape);
        game.AwaitHome();
        Assert.StartsWith("The horde still marches", Hint());
        TestPlayerInput.Touch("Home/battles");
        Await("Deployment/Pointer");
        TestPlayerInput.Touch("Deployment/fight");
        // Both values are gathered while the fight runs, since its screen is gone once the result
        // is there.
        var (lessons, healthLeft) = (new HashSet<string?>(), 0.0);
        game.StepUntil(() =>
        {
            lessons.Add(TestPlayerInput.Find("Fight/Pointer")?.Text);
            // Keeps the last share seen when the bar is missing, so the value from the end of the
            // fight survives.
            healthLeft = TestPlayerInput.Find("Fight/strength/own/health") is UiProgressBar bar ? bar.Value / bar.Max : healthLeft;
            return TestPlayerInput.Find("Result") is not null;
        });
        // The set merges repeated texts, and OfType drops the null that stands for moments without
        // a pointer.
        Assert.Equal(4, lessons.OfType<string>().Count());
        Assert.True(healthLeft > 0.4, $"Only {healthLeft:P0} of the army's health is left, too little for a first battle.");
        Assert.Equal("Victory!", TestPlayerInput.Find("Result/verdict")!.Text);
        TestPlayerInput.Touch("Result/home");
        Await("Home/Pointer");
    }

    private void WinAFightAndOpenABox()
    {
        var coins = Dungeon.Coins;
        TestPlayerInput.Touch("Home/battles");
        // The first touch leads to a dialog. After its first answer, the second touch leads to the
        // deployment from which SkipToTheEnd goes on.
        TestPlayerInput.Touch("Floor/duty1");
        TestPlayerInput.Touch("Dialog/answer1");
        TestPlayerInput.Touch("Floor/duty1");
        Assert.True(SkipToTheEnd());
        game.Await(() => Dungeon.IsOnFloor);

        // The beaten scouts still block the path; the army starts once they have faded out.
        TestPlayerInput.Touch("Floor/duty1");
        game.StepUntil(() => TestPlayerInput.Find("Dialog") is not null, seconds: 20f);
        TestPlayerInput.Touch("Dialog/answer2");
        TestPlayerInput.Tap(Dungeon.ObjectOf(Box).Position + Vector3.UnitY);
        // The coins are compared only after the box has vanished from the floor.
        game.Await(() => Dungeon.Nodes.GetCopyItemObj(Box) is null);
        Assert.Equal(coins + ServerTables.CoinsFromNodes(Scouts, Box), Dungeon.Coins);
        GoHome();
        // The expected experience comes from the scouts alone, not from the box. The second level
        // costs twice as much as the first: with 150 points and 100 for the first level, the
        // screen would show level 2 and "50 / 200".
        var (exp, firstLevel) =
            (ServerTables.CoinsFromNodes(Scouts) / ServerTables.Rule("player/coinsPerExp"), ServerTables.Rule("player/expPerLevel"));
        Assert.Equal(("2", $"{exp - firstLevel} / {2 * firstLevel}"),
            (TestPlayerInput.Find("Home/level")!.Text, TestPlayerInput.Find("Home/exp")!.Text));
        // On the home screen Escape opens the settings, and a second Escape closes them.
        TestPlayerInput.Press(Key.Escape);
        Await("Settings");
        TestPlayerInput.Press(Key.Escape);
    }

    private void RecruitAndLineUp()
    {
        Assert.EndsWith("To the forge!", Hint());
        TestPlayerInput.Touch("Home/corps");
        TestPlayerInput.Touch("Corps/filters/5");
        TestPlayerInput.Touch("Corps/corps/1");
        // Read before recruiting and compared afterwards: the health shown in advance must be that
        // of the recruited corps.
        var (name, health) = (TestPlayerInput.Find("Corps/name")!.Text, TestPlayerInput.Find("Corps/numbers/0")!.Text);
        Assert.Equal("Powder Company", name);
        TestPlayerInput.Touch("Corps/recruit");
        TestPlayerInput.Touch("Recruit/done");
        Await("Corps/numbers/0");
        Assert.Equal(("Train", health), (TestPlayerInput.Find("Corps/levelUp")!.Text, TestPlayerInput.Find("Corps/numbers/0")!.Text));
        GoHome();

        Assert.StartsWith("Some of your corps wait", Hint());
        TestPlayerInput.Touch("Home/lineUp");
        Await("LineUp/corps/0");
        Assert.False(TestPlayerInput.Find("LineUp/corps/0/placed")!.Visible);
        // Far enough sideways to scroll the cards, if there were more of them.
        TestPlayerInput.Drag("LineUp/corps/0", TestPlayerInput.MiddleOf("LineUp/places/11"));
        Assert.True(TestPlayerInput.Find("LineUp/corps/0/placed")!.Visible);
        TestPlayerInput.Drag("LineUp/places/11", TestPlayerInput.MiddleOf("LineUp/places/6"));
        TestPlayerInput.Drag("LineUp/places/1", TestPlayerInput.MiddleOf("LineUp/header"));
        TestPlayerInput.Drag("LineUp/places/9", TestPlayerInput.MiddleOf("LineUp/corps"));
        // The screen counts places from 0 and the scripts count slots from 1, so places/1 is the
        // second number. It still holds 101, because a drop on the header changes nothing, while
        // places/9 is 0, because a drop on the cards takes the corps out.
        Assert.Equal("0 101 201 0 0 0 402 0 0 0 0 401", LineUp());
        // The other four cards are placed, so the first one without the mark is the corps just
        // removed. Touching it and then a place puts it back, here as 501 on places/10.
        var whoWasTakenOut = Enumerable.Range(0, 5).First(card => !TestPlayerInput.Find($"LineUp/corps/{card}/placed")!.Visible);
        TestPlayerInput.Touch($"LineUp/corps/{whoWasTakenOut}");
        TestPlayerInput.Touch("LineUp/places/10");
        Assert.Equal("0 101 201 0 0 0 402 0 0 0 501 401", LineUp());
        GoHome();
        Assert.EndsWith("To the forge!", Hint());
    }

    private void HuntOnTheWorldMap()
    {
        var coins = Dungeon.Coins;
        TestPlayerInput.Touch("Home/world");
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        game.Steps(100);
        var army = SceneObject.Find("Army")!.Position;
        // Picks the lair nearest to the army as it stands after the 100 steps.
        TestPlayerInput.Tap(WorldMapTests.Lairs().MinBy(lair => Vector3.Distance(lair.Position, army))!.Position);
        TestPlayerInput.Touch("World/monster/march");
        Assert.True(SkipToTheEnd());
        game.Await(() => TestPlayerInput.CanTouch("World/toHome"));
        Assert.True(Dungeon.Coins > coins);
        GoHome();
    }

    private void TakeUpTheChallenge(string building, double kind)
    {
        // Victory is not required here. The coins must have grown if the battle was won and must
        // not have grown if it was lost.
        var coins = Dungeon.Coins;
        TestPlayerInput.Touch($"Home/{building}");
        TestPlayerInput.Touch("Challenge/march");
        Await("Deployment");
        // Lua numbers arrive as doubles, and a boxed int would not equal a boxed double, which is
        // why kind is a double.
        Assert.Equal(kind, game.Evaluate("Battle.Current.kind"));
        var isWon = SkipToTheEnd();
        Await("Challenge");
        Assert.Equal(isWon, Dungeon.Coins > coins);
        GoHome();
    }

    /// <summary>Skips a battle from its deployment and leaves the result screen. Returns whether the battle was won.</summary>
    private bool SkipToTheEnd()
    {
        TestPlayerInput.Touch("Deployment/fight");
        TestPlayerInput.Touch("Fight/skip");
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        var isWon = TestPlayerInput.Find("Result/verdict")!.Text == "Victory!";
        // A defeat passes at once; after a victory the reward has to be visible before the screen
        // is left.
        game.Await(() => !isWon || TestPlayerInput.Find("Result/reward")!.Visible);
        TestPlayerInput.Touch("Result/home");
        return isWon;
    }

    private void GoHome()
    {
        TestPlayerInput.Press(Key.Escape);
        game.AwaitHome();
    }

    /// <summary>The text of the arrow in the city.</summary>
    private string? Hint()
    {
        // Gives the city two steps to update its arrow before the text is read; without an arrow
        // the result is null.
        game.Steps(2);
        return TestPlayerInput.Find("Home/Pointer")?.Text;
    }

    private void Await(string path) => game.Await(() => TestPlayerInput.Find(path) is not null);

    /// <summary>
    /// Lists the twelve slots in order, with 0 for an empty one, since the Lua expression puts a
    /// table with BaseId 0 in place of nil.
    /// </summary>
    private string LineUp() =>
        string.Join(' ', Enumerable.Range(1, 12).Select(slot => game.Evaluate($"(Player.CorpsAt({slot}) or {{ BaseId = 0 }}).BaseId")));

    private string Belongings()
    {
        // Lua expressions, in which # gives the length of a list. Joined into one text, they can
        // be compared across the restart.
        string[] kept =
        [
            "Player.Role().Gold", "Player.Role().Level", "Player.Role().Exp", "#Player.AllCorps()", "Challenges.State('arena').stage",
            "#Challenges.State('tower').soldiers", "#Challenges.State('boss').soldiers", "Challenges.State('gate').stage",
        ];
        return $"{Dungeon.Coins} {string.Join(' ', kept.Select(game.Evaluate))} {LineUp()}";
    }
}
