/*
 * Plays short battles to check who wins and when. Each test describes the armies, and where needed
 * the victory rules or waves, starts the fight, and brings down chosen troops or soldiers
 * directly. It then runs the battle on and compares the winner. Some battles continue after a side
 * has fallen, because soldiers rise again or another wave follows.
 */
using GameHost;
using Xunit;

public sealed class VictoryTests
{
    private const string Armies = "own = { [2] = 101 }, enemy = { [2] = 101, [12] = 401 }";

    /// <summary>
    /// The given number of enemy troops falls before the first step. With both of them dead, the
    /// first row still lasts until second 3, while the third row ends in second 0.
    /// </summary>
    [Theory]
    [InlineData("seconds = 3, victory = { own = { { 1, 2 } }, enemy = {} }", 2, Camp.Self, 3)]
    [InlineData("victory = { own = { { 9 } }, enemy = { { 2 } } }, seconds = 1", 2, Camp.Enemy, 1)]
    [InlineData("victory = { own = { { 9, 1 } } }", 2, Camp.Self, 0)]
    [InlineData("victory = { own = { { 2 } }, enemy = { { 2 } } }, seconds = 1", 0, Camp.Self, 1)] // the later rule decides
    [InlineData("victory = { own = { { 7 } }, troops = 1 }", 1, Camp.Self, 2)]
    [InlineData("victory = { own = { { 8 }, { 4 } }, relief = 1 }, seconds = 4", 1, Camp.Enemy, 4)]
    public void Victory_rules_decide_winner_and_time(string rules, int killedTroops, Camp winner, int second)
    {
        using var battle = new TestBattle($"{{ {Armies}, {rules} }}").Fight();
        foreach (var troop in battle.Troops(Camp.Enemy).Take(killedTroops))
            troop.SetDead();
        Assert.Equal(winner, battle.FightToEnd(10f));
        // The cast cuts off the fraction, so a time from 3 up to just below 4 passes as 3.
        Assert.Equal(second, (int)battle.Logic.CurBattleTime);
    }

    [Theory]
    [InlineData(150, 151)]
    [InlineData(550, 551)]
    [InlineData(301, 310)]
    public void The_last_of_a_side_rise_again(int corps, int successor)
    {
        using var battle = new TestBattle(own: [corps], enemy: [101]).Fight();
        battle.Seconds(1);
        Fell();
        // The troop comes back under another corps id, for instance 150 as 151. It does so once:
        // after the second fall the enemy wins.
        battle.Seconds(4);
        Assert.False(battle.Logic.IsOverFight);
        Assert.Contains(battle.Troops(Camp.Self), troop => troop.Cid == successor);
        Fell();
        Assert.Equal(Camp.Enemy, battle.FightToEnd(3f));

        void Fell() => battle.Soldiers(Camp.Self).ForEach(soldier => soldier.Attributes.SetCurHp(0));
    }

    [Theory]
    [InlineData(150, 4f, 12)]
    [InlineData(150, 0f, 12)] // the wave is won before they rise
    [InlineData(101, 0f, 0)]
    public void Soldiers_that_rise_again_fight_the_next_wave_if_nobody_else_is_left(int corps, float secondsToRise, int left)
    {
        using var battle = new TestBattle($"{{ own = {{ [2] = {corps} }}, waves = {{ {{ [2] = 101 }}, {{ [2] = 101 }} }}, seconds = 0 }}");
        // Registered before the fight starts, this reports the transition screen as finished at
        // once, so that the next wave need not wait for it.
        battle.Run("Battle.Director():SetBattleTransitionEvent(function() Battle.Director():SetTraUIShowFinish(true) end)");
        battle.Fight().Seconds(1);
        battle.Soldiers(Camp.Self).ForEach(soldier => soldier.Attributes.SetCurHp(0));
        battle.Seconds(secondsToRise);
        battle.Troops(Camp.Enemy).ForEach(troop => troop.SetDead());
        // The default value stands for no winner, since a second wave is still to come.
        Assert.Equal(default, battle.FightToEnd(3f));

        battle.Seconds(1);
        battle.Await(() => battle.Director.IsLoaded);
        var places = battle.Soldiers(Camp.Self).Where(soldier => !soldier.UnitIsDead()).Select(soldier => soldier.Position);
        // Counting distinct places also makes the test fail if two living soldiers stand on the
        // same spot.
        Assert.Equal(left, places.Distinct().Count());
        battle.Director.nextFightStart();
        battle.Seconds(1);
        Assert.Equal(left == 0, battle.Logic.IsOverFight);
    }

    [Fact]
    public void The_player_loses_when_no_unit_is_left()
    {
        using var battle = new TestBattle("""
            { own = { 101 }, enemy = { 101 }, seconds = 0, victory = { own = { { Battle.Goal.RazeBuildings } }, enemy = {} },
              buildings = { { at = { 45, 20 }, modelpath = "Map/battlefield/building/lair", buildingType = 1, buildingCamp = 2,
                              buildingHp = 1, sends = { { { 302, delay = 100 } } } } } }
            """).Fight();
        // Both sides fall, but the building still stands and the player's goal is not met, so the
        // enemy wins without a rule of its own.
        foreach (var troop in battle.Director.TroopObjDic.Values)
            troop.SetDead();
        Assert.Equal(Camp.Enemy, battle.FightToEnd(10f));
    }

    [Fact]
    public void Losing_the_special_target_loses_the_battle()
    {
        using var battle = new TestBattle($"{{ {Armies}, victory = {{ own = {{ {{ 3 }} }}, target = 4012, health = 0.5 }} }}").Fight();
        var special = battle.Soldiers(Camp.Enemy).Single(unit => unit.m_AttributeManager.GetModeId() == 4012).m_AttributeManager;
        // 501 of 1000 is just above the limit of 0.5, so the battle goes on; 500 meets the limit
        // exactly and ends it.
        special.SetHp(501, 1000);
        battle.Steps(1);
        Assert.False(battle.Logic.OverFight);
        var gone = battle.Soldiers(Camp.Enemy)[0]; // like a rider who has disappeared with his mount
        (gone.CurHp, gone.Owner.Active) = (0, false);
        special.SetHp(500, 1000);
        battle.Steps(1);
        Assert.Equal(CampIds.Self, battle.Logic.FightResult);
        Assert.All(battle.Soldiers(Camp.Enemy), unit => Assert.True(unit.UnitIsDead()));
    }
}
