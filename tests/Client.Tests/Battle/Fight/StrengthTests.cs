/*
 * Compares the strength shown on the screens with the script's own calculation, the damage
 * modifiers of the fight and the outcome of real battles. Tests either change the player's line-up
 * or load a battle script, and then read labels or Lua globals. AssertGap ties the remark on the
 * deployment screen to the modifiers that the battle logic really holds.
 */
using Engine;
using GameHost;
using Xunit;

/// <summary>The strength of both armies that a player sees before a battle.</summary>
public sealed class StrengthTests : IDisposable
{
    private readonly TestBattle game = new(battle: null);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Army_strength_is_the_same_on_all_screens_and_counts_deployed_corps()
    {
        var whole = Read("Home/strength");
        game.Run("Player.SetCorpsAt(2, nil) Screens.Show 'Home'");
        var rest = Read("Home/strength");
        // Removing the corps at place 2 must cost between a fifth and two fifths of the strength.
        Assert.InRange(rest, whole * 0.6, whole * 0.8);

        game.Run("Screens.Show 'LineUp'");
        Assert.StartsWith($"Army strength {rest}.", TestPlayerInput.Find("LineUp/hint")!.Text);
        game.Load("{ enemy = { [2] = 101, [6] = 401 }, relief = { { [9] = 101, camp = 2, time = 9 } } }");
        // Two corps on the field and one on its way count about 100 each, so the enemy's total
        // rounds to 3 hundreds.
        Assert.Equal((rest, 3), (Read("Deployment/armies/own"), (int)Math.Round(Read("Deployment/armies/enemy") / 100.0)));
        Assert.Equal("The enemy's strength counts the help that is on its way.", TestPlayerInput.Find("Deployment/armies/remark")!.Text);

        // The number is the last word of the label, whatever text precedes it.
        static int Read(string label) => int.Parse(TestPlayerInput.Find(label)!.Text!.Split(' ')[^1]);
    }

    [Fact]
    public void Traps_and_army_skills_add_to_their_sides_strength()
    {
        // Both armies are equal at first, so the single value in one serves as the unit for both
        // sides. The results are left in globals because Evaluate reads them later.
        game.Run("""
            local armies = { own = { 553, 553, 553, 553 }, enemy = { 553, 553, 553, 553 } }
            one = require("Strength").OfSides(armies)
            local Own, Enemy = Battle.Camp.Own, Battle.Camp.Enemy
            armies.traps = { Traps.Spikes(Enemy, 0, 0), Traps.Spikes(Enemy, 0, 6), Traps.Powder(Enemy, 0, 12), Traps.Spring(Own, 0, 18) }
            armies.armySkills = { own = { ArmySkills.Drill, ArmySkills.DawnPrayer } }
            own, enemy = require("Strength").OfSides(armies)
            """);
        // Four and six percent above the same armies without traps and army skills.
        Assert.Equal((1.04, 1.06), (ShareOf("own"), ShareOf("enemy")));

        double ShareOf(string side) => Math.Round(Convert.ToDouble(game.Evaluate($"{side} / one")), 2);
    }

    [Fact]
    public void Large_strength_gaps_are_shown_and_apply_after_a_restart()
    {
        game.Load("{ flinches = true, enemy = { [2] = 101, strength = 0.6 } }");
        AssertGap("They lose heart: your army deals 20% more, and takes 20% less.", Camp.Self);
        game.Restart();
        AssertGap("They lose heart: your army deals 20% more, and takes 20% less.", Camp.Self);
        game.Leave();

        // An enemy who is far stronger gets no bonus from this setting, so neither a remark nor
        // modifiers are expected.
        game.Load("{ flinches = true, enemy = { [2] = 101, strength = 60 } }");
        AssertGap("", stronger: null);
        game.Leave();

        game.Load("{ kind = Battle.Kind.Arena, rival = { level = 12 }, enemy = { [2] = { 101, id = 77 } } }");
        AssertGap("They outrank you: their army deals 20% more, and takes 20% less.", Camp.Enemy);
    }

    [Theory]
    [InlineData("{ own = { 103, 201, 302, 102, nil, 401, 501 }, enemy = { [2] = 201, [3] = 101, [6] = 402, strength = 1.4 } }", Camp.Self)]
    [InlineData("{ own = { 103, 201, nil, nil, nil, 401 }, enemy = { 302, 101, 203, 105, nil, 402, 501, strength = 0.7 } }", Camp.Enemy)]
    [InlineData("{ own = { 103, 201, 102, nil, nil, 401 }, enemy = { [2] = 553, [3] = 353, strength = 7 } }", Camp.Enemy)]
    public void The_stronger_army_wins(string battle, Camp stronger)
    {
        game.Load(battle);
        game.Run("own, enemy = require('Strength').OfSides(Battle.Current)");
        var lead = Convert.ToDouble(game.Evaluate("own / enemy"));
        // The ratio is turned round when the enemy should win, so one range fits both: 0.7 becomes
        // about 1.43. The lead has to be clear, but not overwhelming.
        Assert.InRange(stronger == Camp.Self ? lead : 1 / lead, 1.25, 1.6);
        Assert.Equal(stronger, game.Fight().FightToEnd());
    }

    private void AssertGap(string remark, Camp? stronger)
    {
        Assert.Equal(remark, TestPlayerInput.Find("Deployment/armies/remark")!.Text);
        // Only the stronger camp has an entry, and without a gap the dictionary must be empty.
        Assert.Equal(
            stronger is { } camp ? new() { [(int)camp] = new CampDamageModifiers(20f, 20f) } : [], game.Logic.CorpsDespicableData);
    }
}
