using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class CommandersOnTheFieldTests
{
    [Fact]
    public void Each_camp_has_one_commander_with_its_weapons_also_after_a_restart()
    {
        using var battle = new TestBattle("{ own = { [2] = 101, weapons = { 1 }, hero = 1 }, enemy = { [2] = 101, weapons = { 2, 3 } } }");
        battle.Restart();
        var (own, enemy) = (battle.Logic.GetHeroScript(Camps.Self)!, battle.Logic.GetHeroScript(Camps.Enemy)!);
        Assert.Superset(new HashSet<int> { Skill("WeaponRows[1].skill"), Skill("HeroRows[1].bSkill") }, own._skillsMap.Keys.ToHashSet());
        Assert.Equal([Skill("WeaponRows[2].skill"), Skill("WeaponRows[3].skill")], enemy.SkillTree);
        Assert.Single(own.Owner.Components.OfType<CHeroAI>());
        Assert.Single(battle.Logic.Owner.Components.OfType<CommonSkillsLogic>());

        int Skill(string expression) => Util.FromScript<int>(battle.Ask(expression));
    }

    [Fact]
    public void A_marker_takes_the_size_of_its_skill_and_keeps_its_look_while_it_is_shown()
    {
        using var battle = new TestBattle(own: [101], enemy: [101]);
        var fight = battle.Logic;
        fight.SetGoalInfo(0f, 1203, Vector3.One, true, Camps.Self, Camps.Enemy);
        fight.SetGoalLinkInfo(0f, 1203, Vector3.One, true, Camps.Self, Camps.Enemy);
        Assert.Equal((new Vector3(12, 1, 3), "FX_xuanqukuan"), Look(fight.GetGoal(Camps.Self)!));
        Assert.Equal(new Vector3(3, 1, 12), fight.GetGoalLink(Camps.Self)!.LocalScale);
        fight.SetGoalInfo(2f, 0, Vector3.One, true, Camps.Self, Camps.Self);
        Assert.Equal((new Vector3(4f), "FX_xuanqukuan"), Look(fight.GetGoal(Camps.Self)!));
        fight.SetGoalInfo(2f, 0, Vector3.One, true, Camps.Enemy, Camps.Self);
        Assert.Equal((new Vector3(4f), "FX_fazhen_red"), Look(fight.GetGoal(Camps.Enemy)!));

        static (Vector3, string) Look(SceneObject marker) => (marker.LocalScale, marker.Children.Single(part => part.ActiveInScene).Name);
    }
}
