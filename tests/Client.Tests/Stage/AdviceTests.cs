/*
 * Plays defeats in a headless game and compares the advice sentence with the arrow that should
 * lead to the same place. Some tests replace Lua functions and ask the Advice and Defeats modules
 * directly; others prepare a saved player, restart the program and touch the screens as a player
 * would. Most of the state lives in the scripts and the saved player, so a change to the save is
 * followed by a restart before its effect is checked. GoalAndSign and Lose serve the tests that
 * walk on a floor, together with the static helpers of Dungeon.
 */
using System.Text.Json;
using Engine;
using GameHost;
using Xunit;
using static Dungeon;

/// <summary>What the game tells a player after a defeat: the sentence on the result screen, and the arrows to what it names.</summary>
public sealed class AdviceTests : IDisposable
{
    /// <summary>
    /// Node ids of the first floor. Purse pays without a battle, while Apes and Brogg are enemies.
    /// The literal 111 in the scripts below is Brogg as well.
    /// </summary>
    private const int Purse = 104, Apes = 109, Brogg = 111;

    private readonly TestBattle game = new(null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Advice_fills_the_army_then_raises_levels_then_finds_coins()
    {
        // The rows fix the priority of the advice. Training costs 2,000 coins here, so 1999 rules
        // it out and 2000 allows it. An enemy of 101 is one point stronger than the army's 100:
        // with the shields behind and 2000 coins, that turns "shields" into "train", and with 1999
        // coins it turns "hand" into "earn".
        const string armed = "weapons = { { Lv = 9 }, { Lv = 9 }, { Lv = 9 }, { Lv = 9 } }", full = "isFull = true, " + armed;
        (int Coins, string State, string Advice)[] cases =
        [
            (20_000, "", "forge"),
            (20_000, armed, "recruit"),
            (1999, full + ", hasShieldsBehind = true", "shields"),
            (1999, full + ", hasShieldsBehind = true, victor = 'arena:1', growth = math.huge", "shields"),
            (2000, full + ", hasShieldsBehind = true", "shields"),
            (2000, full + ", hasShieldsBehind = true, enemy = 101", "train"),
            (2000, full + ", hasShieldsBehind = true, isAway = true", "shields"),
            (2000, full + ", hasShieldsBehind = true, isAway = true, enemy = 101", "train"),
            (2000, full, "train"),
            (1999, "isFull = true, weapons = { { Lv = 1 }, { Lv = 2 }, { Lv = 9 }, { Lv = 9 } }", "sharpen"),
            (1999, full, "hand"),
            (1999, full + ", enemy = 101", "earn"),
            (1999, full + ", isByHand = true", "earn"),
            (1999, full + ", isByHand = true, denGrowth = 1", "world"),
        ];
        game.ChangeSavedPlayer(player => player["corps"]!.AsArray().ToList().ForEach(corps => corps!["lv"] = 10)); // training costs 2,000
        // The raised levels are in the saved player only, and the running program has to load them
        // before the scripts below are installed.
        game.RestartProgram();
        // Replaces everything the advice depends on with values from one row. The original SLOTS
        // is kept because a row with isFull overwrites Player.SLOTS with the number of corps
        // owned, and the next row without it needs the old value back. The parentheses around
        // Advice.Next() cut its results down to the first.
        game.Run("""
            local Advice, Defeats, Strength, SLOTS = require "Advice", require "Defeats", require "Strength", Player.SLOTS
            Player.Role().Gold = 0
            function AdviceFor(player)
              Player.Role().Coin, Player.SLOTS = player.coins, player.isFull and #Player.AllCorps() or SLOTS
              Player.SlotOf = function() return 1 end
              Player.EquippedWeapons = function() return player.weapons or {} end
              Strength.OfSides = function() return 100, player.enemy or 100 end
              Defeats.Victor = function() return player.victor or '111' end
              Defeats.GrowthSince = function(enemy) return enemy == 'boss' and (player.denGrowth or 2) or player.growth or 1 end
              Defeats.IsFormationWrong = function() return player.hasShieldsBehind end
              Defeats.HasTriedByHand = function() return player.isByHand end
              Campaign.Map = function() return player.isAway end
              return (Advice.Next())
            end
            """);
        // Each row is pasted into a Lua table, for example AdviceFor { coins = 1999, isFull =
        // true, ... }. An empty state leaves a trailing comma, which Lua accepts.
        Assert.All(cases, row => Assert.Equal(row.Advice, game.Evaluate($"AdviceFor {{ coins = {row.Coins}, {row.State} }}")));
    }

    [Fact]
    public void Defeats_elsewhere_do_not_replace_an_unbeaten_enemy_on_a_floor()
    {
        (string Battle, bool IsWon, string? Victor)[] battles =
        [
            ("reward = 'arena:1'", false, "arena:1"),
            ("reward = 111, floor = 1", false, "111"),
            ("reward = 'arena:1'", false, "111"),
            ("reward = 111, floor = 1", true, null),
        ];
        // The four battles build on each other in one game, so their order matters: the arena is
        // noted, 111 on a floor replaces it, a further arena defeat changes nothing, and the
        // victory over 111 leaves nobody, not even the arena.
        Assert.All(battles, battle =>
        {
            game.Run($"require('Defeats').Record({{ {battle.Battle} }}, {(battle.IsWon ? "true" : "false")})");
            Assert.Equal(battle.Victor, game.Evaluate("require('Defeats').Victor()"));
        });
    }

    [Fact]
    public void Sentence_and_arrow_lead_to_the_same_place()
    {
        // Purse is missing from Done and so still to be collected, and Brogg is still unbeaten.
        // Without coins or gold the player can afford nothing, which makes the advice after the
        // defeat one about earning.
        var campaign = new
        {
            Place = new[] { -500, -2700 },
            Done = new[] { 101, 103, 105, 106, 108 },
            Accepted = new[] { 11, 13 },
            Finished = new[] { 13 },
        };
        game.ChangeSavedPlayer(player =>
        {
            player["campaign"] = JsonSerializer.SerializeToNode(campaign);
            (player["role"]!["coin"], player["role"]!["gold"]) = (0, 0);
        });
        game.RestartProgram();
        Enter();
        // Before any defeat the arrow follows the story to Brogg. Losing to him must turn both the
        // sentence and the arrow to Purse.
        Assert.Equal(Brogg, ArrowTarget);
        Assert.EndsWith("need no fight: Purse.", Lose(Brogg));
        Assert.Equal((Purse, "GuideArrow"), GoalAndSign());

        // In the city too, even before the player has entered a floor.
        game.RestartProgram();
        game.Steps(2);
        Assert.StartsWith("Coins wait for you in the campaign", TestPlayerInput.Find("Home/Pointer")?.Text);

        // He can buy a weapon now, but still collects what is near before he goes home.
        game.Run("Player.Role().Coin = Player.Rules.weapons.forge");
        Enter();
        Assert.Equal(Purse, ArrowTarget);
        // Marks the purse as collected in the scripts alone and shows the floor again to refresh
        // its pointer. With nothing left nearby the sentence sends the player home to the forge,
        // and no arrow remains on the floor.
        game.Run($"Campaign.Done[{Purse}] = true Screens.Show 'Floor'");
        game.Steps(2);
        Assert.EndsWith("To the forge!", TestPlayerInput.Find("Floor/Pointer")?.Text);
        Assert.Null(ArrowTarget);

        // Who selects a duty is led there all the same, until the next battle.
        TestPlayerInput.Touch("Floor/duty1");
        // The sign tells the two kinds of guidance apart: GuideGoal for a duty the player has
        // chosen, GuideArrow for advice.
        Assert.Equal((Brogg, "GuideGoal"), GoalAndSign());
    }

    [Fact]
    public void After_defeats_elsewhere_the_campaign_goes_on_unless_its_next_enemy_is_too_strong()
    {
        // Apes are already beaten in this save and Brogg is not, so Brogg is the next enemy of the
        // story and Apes are one to return to.
        var campaign = new { Done = new[] { 101, 103, Purse, 105, 107, Apes, 110 }, Accepted = new[] { 11 } };
        game.ChangeSavedPlayer(player =>
            (player["campaign"], player["role"]!["coin"]) = (JsonSerializer.SerializeToNode(campaign), 0));
        (int StrengthAtDefeat, int Goal, string Name)[] cases = [(0, Brogg, "Brogg the Toll Keeper"), (9999, Apes, "Apes of the Grove")];
        foreach (var (strengthAtDefeat, goal, name) in cases)
        {
            // The stored value decides whether Brogg counts as too strong. With 0 the campaign
            // goes on to him; with 9999 the advice falls back to Apes.
            game.Run($"Engine.Preferences.Set('strengthAtDefeat.{Brogg}', {strengthAtDefeat})");
            game.RestartProgram();
            // The duties are not there at once after a restart, and advice recorded before they
            // are would have no campaign to point to.
            game.Await(() => game.Evaluate("require('Campaign.Duties').AnyLeft()") is true);
            game.Run("require('Advice').Record({ reward = 'arena:1' }, false)");
            Assert.EndsWith($": {name}.", $"{game.Evaluate("require('Advice').Describe()")}");
            Enter();
            Assert.Equal(goal, ArrowTarget);
        }
    }

    [Fact]
    public void Arrow_leads_out_of_the_challenge_or_map_where_the_army_was_beaten()
    {
        // An enemy on a floor, who has beaten it before, remains the one to prepare for.
        game.Run($"require('Defeats').Record({{ reward = {Brogg}, floor = 1 }}, false)");
        // The arena defeat does not displace Brogg as the enemy to prepare for, but it decides on
        // which screen the arrow appears: in the arena, not in the tower.
        game.Run("require('Defeats').Record({ reward = 'arena:1' }, false)");
        AssertArrow(true, "Challenge", "Challenges.Open 'arena'");
        AssertArrow(false, "Challenge", "Challenges.Open 'tower'");
        game.Run("require('Defeats').Record({ reward = 'monster:7' }, false)");
        AssertArrow(true, "World", "World.Open()");

        void AssertArrow(bool isShown, string screen, string open)
        {
            game.Run(open);
            game.Await(() => TestPlayerInput.CanTouch($"{screen}/header/back"));
            game.Steps(2);
            // A missing pointer and a pointer with another sentence both count as not shown.
            Assert.Equal(isShown, TestPlayerInput.Find($"{screen}/Pointer") is { } pointer && pointer.Text.EndsWith("To the forge!"));
        }
    }

    [Fact]
    public void To_battle_leads_to_coins_in_the_campaign_even_after_its_end()
    {
        // With all these duties both accepted and finished the story is over, while Done still
        // lacks Purse. The battle button must therefore lead to the coins on the first floor.
        int[] duties = [11, 12, 13, 14, 21, 22, 23, 24, 25, 31, 32, 33, 34, 35];
        var campaign = new { Done = new[] { 101, 103 }, Accepted = duties, Finished = duties };
        game.ChangeSavedPlayer(player =>
            (player["campaign"], player["role"]!["coin"]) = (JsonSerializer.SerializeToNode(campaign), 0));
        game.RestartProgram();
        game.Run("Engine.Preferences.Set('firstStart', 2) require('Defeats').Record({ reward = 'arena:1' }, false)");
        TestPlayerInput.Touch("Home/battles");
        game.Await(() => IsOnFloor);
        Assert.Equal(Purse, ArrowTarget);
    }

    [Fact]
    public void Of_several_sources_of_coins_the_nearest_to_the_army_comes_first()
    {
        const int scouts = 103, oldMoss = 106, gateWatch = 202;
        // NodeOfVictor is replaced so that the test chooses the enemy the army returns to. That
        // enemy decides from which end the first floor is entered, and so which source of coins is
        // nearest.
        game.Run($$"""
            Campaign.Done = { [101] = true, [{{scouts}}] = true }
            function FindAfterDefeatBy(enemy)
              require("Defeats").NodeOfVictor = function() return require("Campaign.Plans").Node(enemy) end
              return require("Campaign.CoinSources").FindOn(require("Campaign.Plans").Floor(1)).Id
            end
            """);
        // Lua numbers arrive as boxed doubles, so the expected id must be a double too, or the
        // comparison fails on the type.
        Assert.Equal((double)Purse, game.Evaluate($"FindAfterDefeatBy({scouts})"));
        Assert.Equal((double)oldMoss, game.Evaluate($"FindAfterDefeatBy({gateWatch})")); // the army comes through the gate at the other end
    }

    [Fact]
    public void Players_are_told_once_for_each_strength_to_cast_by_hand()
    {
        // The modules are global here because IsDoneAfter and the later script calls run in
        // separate chunks. Each call records a defeat by the same enemy with a fixed advice and a
        // fixed automatic mode.
        game.Run("""
            Advice, Defeats, Commander = require "Advice", require "Defeats", require "Screens.Commander"
            function IsDoneAfter(advice, isAuto)
              Advice.Next, Commander.IsAuto = function() return advice end, isAuto
              Advice.Record({ reward = 111, floor = 1 }, false)
              return Defeats.HasTriedByHand()
            end
            """);
        // Automatic play with other advice leaves the note unset; the advice "hand" sets it, and
        // it then holds for further advice. Level 20 weapons change the army's strength and so
        // clear it, until a battle fought by hand sets it again.
        Assert.Equal(false, game.Evaluate("IsDoneAfter('earn', true)"));
        Assert.Equal(true, game.Evaluate("IsDoneAfter('hand', true)"));
        Assert.Equal(true, game.Evaluate("IsDoneAfter('earn', true)"));
        game.Run("Player.EquippedWeapons = function() return { { Lv = 20 } } end");
        Assert.Equal(false, game.Evaluate("IsDoneAfter('earn', true)"));
        Assert.Equal(true, game.Evaluate("IsDoneAfter('earn', false)"));
    }

    [Fact]
    public void Arrow_leads_on_to_training_once_newcomers_have_a_place()
    {
        game.Run("Engine.Preferences.Set('firstStart', 2)");
        // Clearing the second entry of places leaves room in the army, which the touches below
        // fill.
        game.ChangeSavedPlayer(player => (player["role"]!["coin"], player["places"]![1]) = (500, 0));
        game.RestartProgram();
        game.Run($"require('Defeats').Record({{ reward = {Brogg}, floor = 1 }}, false)");
        TestPlayerInput.Touch("Home/lineUp");
        game.Seconds(1);
        // As long as the place is empty this screen shows no pointer. Only after the corps has
        // been put there does the training hint appear.
        Assert.Null(TestPlayerInput.Find("LineUp/Pointer"));
        TestPlayerInput.Touch("LineUp/corps/0");
        TestPlayerInput.Touch("LineUp/places/4");
        game.Steps(2);
        Assert.StartsWith("This trains all", TestPlayerInput.Find("LineUp/Pointer")?.Text);
    }

    /// <summary>Returns where the army is led, and the name of the sign there.</summary>
    private static (int? Goal, string? Sign) GoalAndSign()
    {
        // ArrowTarget alone would not prove that anything is visible, so the effect object at the
        // node must exist as well.
        Assert.NotNull(Nodes.Owner.Child($"target_fx_{ArrowTarget}"));
        return (ArrowTarget, Path.GetFileName(Data.DicArrowTarget[1].checkList[0].fxPathStr));
    }

    /// <summary>Fights the battle at a node, in which the player's army falls at once. Returns the note on the result screen.</summary>
    private string Lose(int foe)
    {
        Send(foe);
        // Some enemies talk before they fight. Waiting for either screen avoids guessing which one
        // comes, and the first answer leads on to the deployment.
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight") || TestPlayerInput.CanTouch("Dialog/answer1"));
        if (TestPlayerInput.Find("Dialog") is not null)
            TestPlayerInput.Touch("Dialog/answer1");
        game.Await(() => TestPlayerInput.CanTouch("Deployment/fight"));
        TestPlayerInput.Touch("Deployment/fight");
        game.Await(() => TestPlayerInput.Find("Fight") is not null);
        // Killing the player's own troops makes the defeat certain, whatever the strength of the
        // two armies.
        game.Run("for _, troop in pairs(Battle.Director().TroopObjDic) do if troop.Camp == Battle.Camp.Own then troop:SetDead() end end");
        game.StepUntil(() => TestPlayerInput.Find("Result") is not null);
        // The note has to be read before the touch on home, which closes the result screen.
        var advice = TestPlayerInput.Find("Result/note")!.Text;
        TestPlayerInput.Touch("Result/home");
        game.Await(() => IsOnFloor);
        // Two more steps give the pointer and arrow time to follow the new advice before a test
        // looks at them.
        game.Steps(2);
        return advice;
    }
}
