/*
 * Fights whole two-wave battles in TestBattle while both camps hold the army skills collected in
 * the Lua list, and restarts the first battle ten steps in.
 */
using GameHost;
using Xunit;

public sealed class ArmyBattleTests
{
    [Fact]
    public void Armies_with_all_skills_fight_every_wave_even_when_restarted_during_a_cast()
    {
        using var battle = new TestBattle("""
            { own = { [2] = 101, [3] = 101, [6] = 101, [7] = 101 }, waves = { { [2] = 101 }, { [2] = 101 } }, seconds = 0,
              armySkills = { own = AllArmySkills, enemy = AllArmySkills } }
            """, """
            AllArmySkills = {}
            for _, name in ipairs { "Drill", "SerratedSteel", "Champion", "Standard", "OpeningVolley", "DawnPrayer" } do
              table.insert(AllArmySkills, ArmySkills[name])
            end
            """);
        battle.Fight().Steps(10);
        battle.Restart();
        // Army skills must be pending again straight after the restart, before any new step has
        // run.
        Assert.True(battle.Logic.CommonSkillsLogic.God_Punishing_Hands_iExist());

        Assert.Equal(default, battle.Fight().FightToEnd());
        // The flag is set again on every poll until IsOverFight clears; nextFightStart then begins
        // the second wave, which the own camp must win.
        battle.StepUntil(() =>
        {
            battle.Director.SetTraUIShowFinish(true); // done by the screen between the waves in the game
            return !battle.Logic.IsOverFight;
        });
        battle.Seconds(1);
        battle.Director.nextFightStart();
        Assert.Equal(Camp.Self, battle.FightToEnd());
    }
}
