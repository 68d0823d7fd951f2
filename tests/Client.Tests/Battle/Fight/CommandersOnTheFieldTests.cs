/*
 * Checks what the battle sets up around the armies: the commanders with their skills, and the
 * markers that show where a skill will strike. The first test compares the commanders with the
 * script's tables after a restart. The other two read the markers' scale, active part and
 * visibility, once by setting them directly and once in a running fight.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class CommandersOnTheFieldTests
{
    [Fact]
    public void Each_camp_keeps_one_armed_commander_across_restarts()
    {
        using var battle = new TestBattle("{ own = { [2] = 101, weapons = { 1 }, hero = 1 }, enemy = { [2] = 101, weapons = { 2, 3 } } }");
        battle.Restart();
        var (own, enemy) = (battle.Logic.GetHeroScript(CampIds.Self)!, battle.Logic.GetHeroScript(CampIds.Enemy)!);
        // The commander may have further skills, but those of his weapon and his hero row must be
        // among them.
        Assert.Superset(new HashSet<int> { Skill("WeaponRows[1].skill"), Skill("HeroRows[1].bSkill") }, own._skillsMap.Keys.ToHashSet());
        Assert.Equal([Skill("WeaponRows[2].skill"), Skill("WeaponRows[3].skill")], enemy.SkillTree);
        // The restart must not leave a second copy of these components behind.
        Assert.Single(own.Owner.Components.OfType<CHeroAI>());
        Assert.Single(battle.Logic.Owner.Components.OfType<CommonSkillsLogic>());

        int Skill(string expression) => Util.ConvertScriptValue<int>(battle.Evaluate(expression));
    }

    [Fact]
    public void Target_markers_match_the_skill_size_and_keep_their_color()
    {
        using var battle = new TestBattle(own: [101], enemy: [101]);
        var fight = battle.Logic;
        fight.SetGoalInfo(0f, 1203, Vector3.One, true, CampIds.Self, CampIds.Enemy);
        fight.SetGoalLinkInfo(0f, 1203, Vector3.One, true, CampIds.Self, CampIds.Enemy);
        // 1203 gives a marker of 12 by 3, and the link marker has both sides swapped.
        Assert.Equal((new Vector3(12, 1, 3), "FX_xuanqukuan"), Look(fight.GetGoal(CampIds.Self)!));
        Assert.Equal(new Vector3(3, 1, 12), fight.GetGoalLink(CampIds.Self)!.LocalScale);
        fight.SetGoalInfo(2f, 0, Vector3.One, true, CampIds.Self, CampIds.Self);
        // The same marker is used again, so the radius of 2 must replace the old scale with a
        // diameter of 4.
        Assert.Equal((new Vector3(4f), "FX_xuanqukuan"), Look(fight.GetGoal(CampIds.Self)!));
        fight.SetGoalInfo(2f, 0, Vector3.One, true, CampIds.Enemy, CampIds.Self);
        Assert.Equal((new Vector3(4f), "FX_fazhen_red"), Look(fight.GetGoal(CampIds.Enemy)!));

        // Single also fails when two coloured parts are active at once.
        static (Vector3, string) Look(SceneObject marker) => (marker.LocalScale, marker.Children.Single(part => part.ActiveInScene).Name);
    }

    [Fact]
    public void Target_markers_are_hidden_while_the_fight_is_skipped()
    {
        using var battle = new TestBattle("""
            { own = { 304 }, enemy = { 101 }, armySkills = { enemy = { ArmySkills.OpeningVolley, ArmySkills.OpeningVolley } } }
            """);
        var marker = battle.Logic.GetGoal(CampIds.Enemy)!;
        battle.Fight().StepUntil(() => marker.Active, seconds: 1f);
        battle.Logic.SetSkip(true);
        battle.StepUntil(() =>
        {
            // Checked each time the condition is evaluated, so a marker that reappears briefly
            // fails too.
            Assert.False(marker.Active);
            return !battle.Logic.CommonSkillsLogic.God_Punishing_Hands_iExist();
        }, seconds: 5f);
    }
}
