/*
 * Follows a new player through the opening, the dungeon, recruiting, the world map and four
 * challenges, and then checks that a new start keeps everything won. The chapters run in a fixed
 * order on one shared game, and each ends at home, where the next begins. Finger performs the
 * player's actions and finds parts of the screen; game.Ask evaluates Lua expressions for values
 * that the test compares. SkipToTheEnd, GoHome and Await join the chapters by waiting for the
 * screens between them.
 */
using System.Numerics;
using Engine;
using Xunit;

/// <summary>The whole game as a new player meets it. Nothing is done here but by touches and keys.</summary>
public sealed class RoadTests : IDisposable
{
    /// <summary>
    /// Node ids on the dungeon floor; the same numbers index Campaign.Done in the scripts.
    /// </summary>
    private const int Scouts = 103, Box = 105;

    private readonly TestBattle game = TestBattle.AtFirstStart();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_player_finds_the_way_through_the_game_and_keeps_what_he_has_won()
    {
        WatchTheFirstBattle();
        WinAFightAndOpenABox();
        RecruitAndLineUp();
        HuntOnTheWorldMap();
        // Each building is paired with the battle kind that its march has to set up.
        foreach (var (building, kind) in new[] { ("arena", 2), ("tower", 4), ("boss", 8), ("defence", 9) })
            TakeUpTheChallenge(building, kind);

        // Taken before the new start, as a text that needs no access to the old game afterwards.
        var belongings = Belongings();
        game.StartAgain();
        Assert.Equal(belongings, Belongings());
        Finger.Touch("Home/battles");
        game.Await(() => Dungeon.IsOnFloor);
        Assert.Equal(true, game.Ask($"Campaign.Done[{Scouts}] and Campaign.Done[{Box}]"));
    }

    private void WatchTheFirstBattle()
    {
        Finger.Touch("Opening");
        Await("Deployment/Pointer");
        // Turns back at the deployment, so that the hint and the second visit are tested with the
        // battle still unfought.
        Finger.Press(Key.Escape);
        game.AwaitHome();
        Assert.StartsWith("The horde still marches", Hint());
        Finger.Touch("Home/battles");
        Await("Deployment/Pointer");
        Finger.Touch("Deployment/fight");
        // Filled during the fight, because the pointer and the health bar are no longer there when
        // the result is read.
        var (lessons, healthLeft) = (new HashSet<string?>(), 0.0);
        game.StepUntil(() =>
        {
            lessons.Add(Finger.Find("Fight/Pointer")?.Text);
            // While the bar cannot be found, the previous value stays, so the last share shown is
            // the one that is checked.
            healthLeft = Finger.Find("Fight/strength/own/health") is UiProgressBar bar ? bar.Value / bar.Max : healthLeft;
            return Finger.Find("Result") is not null;
        });
        // Four different texts must have appeared; null entries, from moments without a pointer,
        // are dropped.
        Assert.Equal(4, lessons.OfType<string>().Count());
        Assert.True(healthLeft > 0.4, $"With {healthLeft:P0} of the army left, the victory is not a safe one.");
        Assert.Equal("Victory!", Finger.Find("Result/verdict")!.Text);
        Finger.Touch("Result/home");
        Await("Home/Pointer");
    }

    private void WinAFightAndOpenABox()
    {
        var coins = Dungeon.Coins;
        Finger.Touch("Home/battles");
        // Leads to a dialog first; only the touch after the answer leads to the deployment.
        Finger.Touch("Floor/duty1");
        Finger.Touch("Dialog/answer1");
        Finger.Touch("Floor/duty1");
        Assert.True(SkipToTheEnd());
        game.Await(() => Dungeon.IsOnFloor);

        // The beaten scouts still bar the road; the army sets out when they have faded.
        Finger.Touch("Floor/duty1");
        game.StepUntil(() => Finger.Find("Dialog") is not null, seconds: 20f);
        Finger.Touch("Dialog/answer2");
        Finger.Tap(Dungeon.ObjectOf(Box).Position + Vector3.UnitY);
        // The box counts as opened when its object is gone, and the coins are compared after that.
        game.Await(() => Dungeon.Nodes.GetCopyItemObj(Box) is null);
        Assert.Equal(coins + ServerTables.CoinsOf(Scouts, Box), Dungeon.Coins);
        GoHome();
        // Only the scouts' coins are turned into experience here. Reaching level 2 uses up
        // expPerLevel, and the next level needs twice that: 130 points at 100 per level would give
        // "30 / 200".
        var (exp, firstLevel) = (ServerTables.CoinsOf(Scouts) / ServerTables.Rule("player/coinsPerExp"), ServerTables.Rule("player/expPerLevel"));
        Assert.Equal(("2", $"{exp - firstLevel} / {2 * firstLevel}"), (Finger.Find("Home/level")!.Text, Finger.Find("Home/exp")!.Text));
        Finger.Press(Key.Escape);
        Await("Settings");
        Finger.Press(Key.Escape);
    }

    private void RecruitAndLineUp()
    {
        Assert.StartsWith("You have coins", Hint());
        Finger.Touch("Home/corps");
        Finger.Touch("Corps/filters/5");
        Finger.Touch("Corps/corps/1");
        // The health on offer is remembered, because the recruited corps must show the same
        // number.
        var (name, health) = (Finger.Find("Corps/name")!.Text, Finger.Find("Corps/numbers/0")!.Text);
        Assert.Equal("Powder Company", name);
        Finger.Touch("Corps/recruit");
        Finger.Touch("Recruit/done");
        Await("Corps/numbers/0");
        Assert.Equal(("Train", health), (Finger.Find("Corps/levelUp")!.Text, Finger.Find("Corps/numbers/0")!.Text));
        GoHome();

        Assert.StartsWith("The newcomers", Hint());
        Finger.Touch("Home/lineUp");
        Await("LineUp/corps/0");
        Assert.False(Finger.Find("LineUp/corps/0/placed")!.Visible);
        // So far across that it might have scrolled the cards, if there were more of them
        Finger.Drag("LineUp/corps/0", Finger.MiddleOf("LineUp/places/11"));
        Assert.True(Finger.Find("LineUp/corps/0/placed")!.Visible);
        Finger.Drag("LineUp/places/11", Finger.MiddleOf("LineUp/places/6"));
        // The header is no place for a corps, so this drag must leave places/1 as it was, while
        // the next one, onto the cards, takes a corps out.
        Finger.Drag("LineUp/places/1", Finger.MiddleOf("LineUp/header"));
        Finger.Drag("LineUp/places/9", Finger.MiddleOf("LineUp/corps"));
        // Places on the screen start at 0, so the n-th place matches the number after n others:
        // places/6 holds 402 and places/11 holds 401.
        Assert.Equal("0 101 201 0 0 0 402 0 0 0 0 401", LineUp());
        // Finds the one card without a visible mark; touching it and then places/10 must fill the
        // eleventh slot with 501.
        var whoWasTakenOut = Enumerable.Range(0, 5).First(card => !Finger.Find($"LineUp/corps/{card}/placed")!.Visible);
        Finger.Touch($"LineUp/corps/{whoWasTakenOut}");
        Finger.Touch("LineUp/places/10");
        Assert.Equal("0 101 201 0 0 0 402 0 0 0 501 401", LineUp());
        GoHome();
        // With the corps lined up, no arrow is left in the city.
        Assert.Null(Hint());
    }

    private void HuntOnTheWorldMap()
    {
        var coins = Dungeon.Coins;
        Finger.Touch("Home/world");
        game.Await(() => Finger.CanTouch("World/toHome"));
        // The army's position is read only after the map has run for 100 steps, and the nearest
        // lair is chosen from there.
        game.Steps(100);
        var army = SceneObject.Find("Army")!.Position;
        Finger.Tap(WorldMapTests.Lairs().MinBy(lair => Vector3.Distance(lair.Position, army))!.Position);
        Finger.Touch("World/monster/march");
        Assert.True(SkipToTheEnd());
        game.Await(() => Finger.CanTouch("World/toHome"));
        Assert.True(Dungeon.Coins > coins);
        GoHome();
    }

    private void TakeUpTheChallenge(string building, double kind)
    {
        // The result of the battle is left open; the coins have to rise exactly when it was won.
        var coins = Dungeon.Coins;
        Finger.Touch($"Home/{building}");
        Finger.Touch("Challenge/march");
        Await("Deployment");
        // Compared as doubles, the type in which Lua numbers come back; a boxed int would not be
        // equal.
        Assert.Equal(kind, game.Ask("Battle.Current.kind"));
        var isWon = SkipToTheEnd();
        Await("Challenge");
        Assert.Equal(isWon, Dungeon.Coins > coins);
        GoHome();
    }

    /// <summary>From the deployment to the way back; answers whether the battle was won.</summary>
    private bool SkipToTheEnd()
    {
        Finger.Touch("Deployment/fight");
        Finger.Touch("Fight/skip");
        game.StepUntil(() => Finger.Find("Result") is not null);
        var isWon = Finger.Find("Result/verdict")!.Text == "Victory!";
        // Waits for the reward only after a victory, as the condition is true at once after a
        // defeat.
        game.Await(() => !isWon || Finger.Find("Result/reward")!.Visible);
        Finger.Touch("Result/home");
        return isWon;
    }

    private void GoHome()
    {
        Finger.Press(Key.Escape);
        game.AwaitHome();
    }

    /// <summary>What the arrow says in the city.</summary>
    private string? Hint()
    {
        // Two steps let the arrow catch up with the latest change; the text is null when there is
        // no arrow.
        game.Steps(2);
        return Finger.Find("Home/Pointer")?.Text;
    }

    private void Await(string path) => game.Await(() => Finger.Find(path) is not null);

    /// <summary>
    /// Gives twelve numbers separated by spaces; an empty slot becomes 0 through the table that
    /// replaces nil.
    /// </summary>
    private string LineUp() =>
        string.Join(' ', Enumerable.Range(1, 12).Select(place => game.Ask($"(Player.CorpsAt({place}) or {{ BaseId = 0 }}).BaseId")));

    private string Belongings()
    {
        // Evaluated in this order on both sides of the new start. For lists only the length is
        // compared, which # yields in Lua.
        string[] kept =
        [
            "Player.Role().Gold", "Player.Role().Level", "Player.Role().Exp", "#Player.AllCorps()", "Challenges.State('arena').stage",
            "#Challenges.State('tower').soldiers", "#Challenges.State('boss').soldiers", "Challenges.State('gate').stage",
        ];
        return $"{Dungeon.Coins} {string.Join(' ', kept.Select(game.Ask))} {LineUp()}";
    }
}
