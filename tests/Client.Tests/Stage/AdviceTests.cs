using System.Text.Json;
using Engine;
using GameHost;
using Xunit;
using static Dungeon;

/// <summary>The advice after a defeat, and the arrows that lead to what it names.</summary>
public sealed class AdviceTests : IDisposable
{
    private const int ApesOfTheGrove = 109, Brogg = 111;

    private readonly TestBattle game = new(null);

    private static string? Pointer => TestPlayerInput.Find("Home/Pointer")?.Text;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Advice_names_shields_then_weapons_then_casting_by_hand_then_the_rest()
    {
        const string armed = "weapons = 4", auto = "weapons = 4, isAuto = true";
        (int Coins, string Player, string Battle, string Advice)[] cases =
        [
            (2000, "weapons = 3", "floor = 3, prey = 'wolves'", "result.forge"),
            (2000, armed, "floor = 3", "result.train"),
            (2000, "weapons = 3", "floor = 2", "result.train"),
            (600, "weapons = 3", "floor = 2, prey = 'wolves'", "result.forge"),
            (600, "weapons = 3", "reward = 'monster:1'", "result.forge"),
            (599, "weapons = 3, isAuto = true", "floor = 3, prey = 'wolves'", "result.hand"),
            (599, "weapons = 0, isAuto = true", "floor = 3", "result.earn"),
            (599, armed, "floor = 3, prey = 'wolves'", "result.prey"),
            (599, auto + ", enemy = 115", "floor = 3", "result.hand"),
            (599, auto + ", enemy = 116", "floor = 3", "result.earn"),
            (2000, auto, "floor = 3", "result.train"),
            (2000, "weapons = 0", "floor = 3, own = {}", "result.train"),
            (600, "weapons = 0", "afterDefeat = 'arena.defeat'", "arena.defeat"),
            (2000, "weapons = 0, areShieldsBehind = true", "floor = 3", "result.shields"),
            (2000, "weapons = 0, areShieldsBehind = true", "afterDefeat = 'arena.defeat'", "result.shields"),
            (2000, "weapons = 0, areShieldsBehind = true", "kind = Battle.Kind.Defence, afterDefeat = 'gate.defeat'", "gate.defeat"),
            (2000, "weapons = 4, areShieldsBehind = true", "own = {}", "result.train"),
        ];
        game.ChangeSavedPlayer(player => player["corps"]!.AsArray().ToList().ForEach(corps => corps!["lv"] = 10)); // training costs 2,000
        game.RestartProgram();
        game.Run("""
            function AdviceFor(player, battle)
              Player.Role().Coin = player.coins
              require("Screens.Commander").IsAuto = player.isAuto
              Player.EquippedWeapons = function() return { unpack({ 1, 2, 3, 4 }, 1, player.weapons) } end
              require("Strength").OfSides = function() return 100, player.enemy or 100 end
              require("Advice").AreShieldsBehind = function() return player.areShieldsBehind end
              return require("Advice").After(battle)
            end
            """);
        Assert.All(cases, row =>
            Assert.Equal(row.Advice, game.Evaluate($"AdviceFor({{ coins = {row.Coins}, {row.Player} }}, {{ {row.Battle} }})")));
    }

    [Fact]
    public void Arrows_lead_to_what_the_advice_names()
    {
        var campaign = new { Place = new[] { -500, -2700 }, Done = new[] { 101, 103 }, Accepted = new[] { 11 } };
        game.ChangeSavedPlayer(player =>
        {
            player["campaign"] = JsonSerializer.SerializeToNode(campaign);
            player["role"]!["coin"] = 0;
        });
        game.RestartProgram();
        Enter();
        game.Run("Foes = require 'Campaign.Plans' Foes.Node(111).Battle = Foes.Node(109).Battle"); // each still has its own reward
        MoveShields(from: 3, to: 6);
        Assert.StartsWith("Some shields stood behind", Fight(Brogg, loser: Camp.Self));
        Assert.Equal(Brogg, ArrowTarget);

        MoveShields(from: 6, to: 3);
        Assert.EndsWith("somebody your own size first: Apes of the Grove.", Fight(Brogg, loser: Camp.Self, triesAgain: true));
        Assert.Equal(ApesOfTheGrove, ArrowTarget);
        Assert.Null(TestPlayerInput.Find("Floor/Pointer"));
        Assert.Contains("The warlord's den", Fight(ApesOfTheGrove, loser: Camp.Self));
        Assert.Null(ArrowTarget);
        game.RestartProgram();
        Enter();
        game.Steps(2);
        Assert.Null(ArrowTarget);
        Assert.StartsWith("Short of coins?", TestPlayerInput.Find("Floor/Pointer")?.Text);
        GoHome();
        Assert.StartsWith("Short of coins?", Pointer);
        VisitChallenge("arena");
        Assert.StartsWith("Short of coins?", Pointer);
        VisitChallenge("boss");
        Assert.Null(Pointer);
        // The coins that he earns buy a weapon first.
        game.Run("Player.Rules.corps.coinsPerLevel = 1000 Player.Role().Coin = Player.Rules.weapons.forge");
        VisitChallenge("boss");
        Assert.EndsWith("To the forge!", Pointer);
        game.Run("Player.Role().Coin = 0");

        // The hint returns with the next defeat, and ends with a victory over that enemy.
        Enter();
        Fight(ApesOfTheGrove, loser: Camp.Self);
        GoHome();
        Assert.StartsWith("Short of coins?", Pointer);
        Enter();
        Fight(ApesOfTheGrove, loser: Camp.Enemy, seesResult: false);
        Assert.Equal(Brogg, ArrowTarget);
        GoHome();
        Assert.Null(Pointer);
    }

    [Fact]
    public void First_hint_leads_to_the_forge_when_floor_2_is_won()
    {
        game.Run("Campaign.Done = { [223] = true } Screens.Show 'Home'");
        game.Steps(2);
        Assert.EndsWith("To the forge!", Pointer);
        game.Run("Screens.Show 'Weapons'");
        game.Steps(2);
        game.Run("Screens.Show 'Home'");
        game.Steps(2);
        Assert.DoesNotContain("forge", Pointer ?? "");
    }

    [Fact]
    public void Arrows_lead_from_training_to_recruiting_and_the_line_up()
    {
        game.Run("""
            for _, name in ipairs { 'recruit', 'lineUp' } do Engine.Preferences.Set('hint.' .. name, 2) end -- given long ago
            Player.Role().Coin = Player.Rules.draw.prices['1']
            require('Hints').RecordResult({ reward = 111 }, false)
            """);
        Assert.StartsWith("After a defeat, training helps.", PointerAfter("Home"));

        // In the line-up its text takes the place of the note, until training has become too expensive.
        game.Run("Engine.Preferences.Set('hint.train', 1) Screens.Show 'LineUp'");
        game.Steps(2);
        Assert.False(TestPlayerInput.Find("LineUp/hint")!.Visible);
        game.Run("Price = Player.Rules.corps.coinsPerLevel Player.Rules.corps.coinsPerLevel = 1e6");
        game.Steps(2);
        Assert.True(TestPlayerInput.Find("LineUp/hint")!.Visible);
        game.Run("Player.Rules.corps.coinsPerLevel = Price");

        Assert.StartsWith("You have coins to spend.", PointerAfter("LineUp"));
        Assert.Null(PointerAfter("Recruit"));
        game.Run("Player.SetCorpsAt(3, nil)");
        Assert.StartsWith("The newcomers wait", PointerAfter("Home"));
        Assert.Null(PointerAfter("LineUp"));
    }

    /// <summary>Opens a screen, then the city, and returns the text of the arrow there.</summary>
    private string? PointerAfter(string screen)
    {
        foreach (var name in new[] { screen, "Home" })
        {
            game.Run($"Screens.Show '{name}'");
            game.Steps(2);
        }
        return Pointer;
    }

    private void MoveShields(int from, int to) =>
        game.Run($"local shields = Player.CorpsAt({from}) Player.SetCorpsAt({from}, nil) Player.SetCorpsAt({to}, shields)");

    private void GoHome()
    {
        game.Run("Campaign.Leave()");
        game.AwaitHome();
        game.Steps(2);
    }

    private void VisitChallenge(string name)
    {
        game.Run($"Challenges.Open '{name}'");
        game.Steps(2);
        game.Run("Screens.Show 'Home'");
        game.Steps(2);
    }

    /// <summary>
    /// Fights the battle at a node, in which one army falls at once. Returns the note on the result screen; null if the player leaves
    /// before he sees it.
    /// </summary>
    private string? Fight(int foe, Camp loser, bool triesAgain = false, bool seesResult = true)
    {
        Send(foe);
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight") || TestPlayerInput.CanTouch("Dialog/answer1"));
        if (TestPlayerInput.Find("Dialog") is not null)
            TestPlayerInput.Touch("Dialog/answer1");
        Assert.Equal((double)foe, game.Evaluate("Battle.Current.reward"));
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        game.Run($"for _, troop in pairs(Battle.Director().TroopObjDic) do if troop.Camp == {(int)loser} then troop:SetDead() end end");
        var advice = seesResult ? ReadAdvice(triesAgain) : null;
        if (!seesResult)
        {
            game.StepUntil(() => game.Evaluate("Battle.Result ~= nil") is true);
            TestPlayerInput.Touch("Fight/pause");
            TestPlayerInput.Touch("Pause/retreat");
        }
        game.Await(() => IsOnFloor);
        game.Steps(2);
        return advice;
    }

    private string? ReadAdvice(bool triesAgain)
    {
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        var advice = TestPlayerInput.Find("Result/note")!.Text;
        TestPlayerInput.Touch(triesAgain ? "Result/again" : "Result/home");
        if (triesAgain)
            TestPlayerInput.Touch("Deployment/back");
        return advice;
    }
}
