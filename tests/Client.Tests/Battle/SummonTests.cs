using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class SummonTests
{
    [Theory]
    [InlineData(false, SummonUseSkillCondition.ELoopOnLiftTime, "0 2 4")]
    [InlineData(true, SummonUseSkillCondition.ELoopOnLiftTime, "2 4")]
    [InlineData(true, SummonUseSkillCondition.ELoopOnLiftTimeUseOnAwake, "0 2 4")]
    [InlineData(false, SummonUseSkillCondition.ENothing, "2")]
    [InlineData(true, SummonUseSkillCondition.ENothing, "0")]
    public void A_skill_object_casts_by_its_condition_and_its_summoner(bool isCommanders, SummonUseSkillCondition condition, string seconds)
    {
        using var drill = new Drill("{ effects = { Totem(5, 2, Blast(3, { Hurt(1) })) } }");
        var (enemy, effect, skills) = (drill.Place(drill.Enemy[0], 0, 0), EffectOf(drill, 1), drill.Battle.Logic.m_skillLogic);
        effect._summonedObjectData![0]._useSkillCondition = (int)condition;
        if (isCommanders)
            skills.SummonFunction_Hero(drill.Battle.Logic.GetHeroScript(Camps.Self)!, null, effect, enemy.Position, null);
        else
            Summon(drill, 1, enemy);

        Assert.Equal(seconds, string.Join(' ', drill.TimesHurt(enemy, seconds: 8).Select(time => MathF.Round(time))));
        Assert.Equal(0, skills.EnergyBalls.InUse);
    }

    [Fact]
    public void A_totem_grows_with_every_cast_and_its_object_forgets_that_as_a_curse()
    {
        using var drill = new Drill(
            "{ effects = { Totem(5, 2, Blast(3, { Hurt(1) })) } }, { effects = { Curse(9, Blast(3, { Hurt(1) })) } }");
        var (centre, far) = (drill.Place(drill.Enemy[0], 0, 0), drill.Place(drill.Enemy[1], 0, 6));
        EffectOf(drill, 1)._summonedObjectData![0]._loopAddRadius = 1f;
        Summon(drill, 1, centre);
        drill.Battle.Seconds(1);
        centre.uID = 999_999; // another soldier has his figure, which changes nothing for the totem
        Assert.Equal(3f, Assert.Single(drill.TimesHurt(far, seconds: 5)), 0.1f);

        Summon(drill, 2, centre);
        drill.Place(centre, 0, 4.5f);
        Assert.Empty(drill.TimesHurt(far, seconds: 3));
        centre.SetUnitDead(true, 0f);
        Assert.Single(drill.TimesHurt(far, seconds: 5));
    }

    [Fact]
    public void A_totem_casts_on_in_the_name_of_the_fallen_and_nobody_gets_his_figure_meanwhile()
    {
        using var drill = new Drill("{ effects = { Totem(9, 1, Blast(3, { Harm(100) })) } }");
        var (summoner, enemy) = (drill.Own[0], drill.Place(drill.Enemy[0], 0, 0));
        var pools = BattlePrefabManager.Instance;
        Summon(drill, 1, enemy);
        summoner.SetUnitDead(true, 0f);
        drill.Battle.StepUntil(() => !drill.Battle.Soldiers(Camp.Self).Contains(summoner), seconds: 3);

        Assert.NotSame(summoner.Owner, pools.GetUnitToOutScreen(summoner.m_modeName, Camps.Self));
        Assert.NotEmpty(drill.TimesHurt(enemy, seconds: 3));
        drill.Battle.Seconds(5);
        Assert.Same(summoner.Owner, pools.GetUnitToOutScreen(summoner.m_modeName, Camps.Self));
    }

    [Fact]
    public void A_chain_strikes_so_many_and_nobody_twice()
    {
        using var drill = new Drill("{ effects = { Chain(3, 3, Strike { Hurt(10) }) } }");
        for (var i = 0; i < 5; i++)
            drill.Place(drill.Enemy[i], 0, 3 * i);
        Summon(drill, 1, drill.Enemy[0]);
        drill.Battle.Seconds(2);

        var lost = drill.Enemy[..5].Select(unit => unit.GetAttributeManager()).Select(his => his.GetMaxHp() - his.GetCurHp()).ToArray();
        Assert.NotEqual(0, lost[0]);
        Assert.Equal([lost[0], lost[0], lost[0], 0, 0], lost);
    }

    [Fact]
    public void A_commanders_object_seeks_out_the_leader_and_a_soldiers_strikes_so_many_of_those_around()
    {
        using var drill = new Drill("{ effects = { Totem(1, 0, Strike({ Hurt(1) }, { radius = 6 })) } }");
        CUnit[] near = [.. drill.Enemy[^4..].Select((unit, i) => drill.Place(unit, 0, 1.5f * i))];
        var (effect, logic) = (EffectOf(drill, 1), drill.Battle.Logic);
        var summoned = effect._summonedObjectData![0];
        summoned._useSkillCondition = (int)SummonUseSkillCondition.ENothing;
        (summoned._battleSkillInfo!._trajectory, summoned._battleSkillInfo.MultipleCount) = ((int)Trajectory.MultipleTarget, 2);
        Summon(drill, 1, near[0]);
        drill.Battle.Seconds(2);
        Assert.Equal(2, near.Count(IsHurt));

        Array.ForEach(near, unit => unit.CurHp = unit.MaxHp);
        (summoned._useSkillCondition, summoned._sRadius) = ((int)SummonUseSkillCondition.EScopeHaveLeader, 6f);
        summoned._battleSkillInfo._trajectory = (int)Trajectory.Link;
        logic.m_skillLogic.SummonFunction_Hero(logic.GetHeroScript(Camps.Self)!, null, effect, near[0].Position, null);
        drill.Battle.Seconds(2);
        Assert.Equal([near[^1]], near.Where(IsHurt));
    }

    [Theory]
    [InlineData(2, 4)]
    [InlineData(3, 2)]
    public void A_totem_lives_longer_among_enough_of_a_race(int needed, int casts)
    {
        using var drill = new Drill("{ effects = { Totem(1.5, 1, Blast(3, { Hurt(1) })) } }");
        CUnit[] group = [.. drill.Enemy[..3].Select((unit, i) => drill.Place(unit, 0, 2 * i))];
        var totem = EffectOf(drill, 1)._summonedObjectData![0];
        (totem._lifeTimeEx, totem._lifeTimeExCondType) = (2f, (int)SummonLifeTimeCondition.EAroundArmyRace);
        (totem._lifeTimeExCondValue1, totem._lifeTimeExCondValue2, totem._lifeTimeExCondValue3) = (group[0].m_Race, needed, 6);
        Summon(drill, 1, group[0]);

        Assert.Equal(casts, drill.TimesHurt(group[0], seconds: 6).Count);
    }

    [Fact]
    public void Summoned_troops_are_numbered_and_placed_and_wait_for_room()
    {
        using var drill = new Drill(
            $"{{ utypeMini = 1, effects = {{ Summon {{ baseCorpsID = {Drill.EnemyCorps}, hpParam = 0.5, lifeTime = 20 }} }} }}");
        var (me, summoned) = (drill.Place(drill.Own[0], 5, 0), EffectOf(drill, 1)._summonedObjectData![0]);
        Drill.MakeReady(me, 1);
        summoned._loadMaxCount = 2;
        foreach (var (tid, layout, place) in new[] { (300000u, 1, new Vector2(5, 4)), (300050u, 2, new Vector2(-40, 14)) })
        {
            Assert.Equal(Drill.Skill(1), me.AI!.CanUseSkill());
            summoned._layout = layout;
            drill.Battle.Logic.m_skillLogic.SummonFunction_Unit(me, me, EffectOf(drill, 1), new Vector3(-40, 0, 10), null, 0);
            var troop = drill.Battle.Director.FindTroop(tid)!;
            Assert.Equal((Camps.Self, 9), (troop.Camp, troop.UnitsMap.Count));
            Assert.InRange(troop.UnitsMap.Values.Min(unit => Vector2.Distance(unit.Position.OnGround(), place)), 0f, 0.1f);
        }
        Assert.Equal(0, me.AI!.CanUseSkill());

        (drill.Battle.ExpectsErrors, summoned._baseCorpsID) = (true, 77777);
        Summon(drill, 1, me);
        Assert.Contains("77777", Assert.Single(drill.Battle.TakeErrors()));
        Assert.Equal(3, drill.Battle.Troops(Camp.Self).Count);

        drill.Battle.StepUntil(() => drill.Battle.Soldiers(Camp.Self).Cast<CProbe>().Any(unit => unit.Additions.Count > 0), seconds: 19);
        drill.Battle.StepUntil(() => me.AI.CanUseSkill() != 0, seconds: 25);
    }

    [Fact]
    public void Whoever_is_summoned_into_a_rock_appears_beside_it()
    {
        using var drill = new Drill($"{{ effects = {{ Summon {{ baseCorpsID = {Drill.EnemyCorps} }} }} }}", battle: "field = 'pass'");
        EffectOf(drill, 1)._summonedObjectData![0]._layout = 2;
        drill.Battle.Logic.m_skillLogic.SummonFunction_Unit(drill.Own[0], null, EffectOf(drill, 1), new Vector3(0, 0, -4), null, 0);

        var troop = drill.Battle.Director.FindTroop(BattleResourcesManager.Sum_Tid)!;
        Assert.All(troop.UnitsMap.Values, unit => Assert.True(Game.Current.Navigation.FindNearest(unit.Position, 0.2f, -1, out _)));
        Assert.All(troop.UnitsMap.Values, unit => Assert.InRange(Vector3.Distance(unit.Position, Vector3.Zero), 1f, 6f));
    }

    [Fact]
    public void Dormant_soldiers_take_the_casters_place_with_a_share_of_his_health()
    {
        using var drill = new Drill("{ effects = { Summon { hpParam = 0.5 } } }");
        var (me, sleeper, summoned) = (drill.Own[0], drill.Own[1], EffectOf(drill, 1)._summonedObjectData![0]);
        (summoned._summonedObjectType, summoned._targetPosX) = ((int)SummonedObjectType.SummonedObjectType_Unit, 7f);
        sleeper.GetAttributeManager().SetSummon(1);
        sleeper.SetVoidUnit(true, 0f);
        me.GetAttributeManager().SetCurHp(301);
        Summon(drill, 1, me);

        Assert.Equal((true, false), (me.Unit_Void(), sleeper.Unit_Void()));
        Assert.Equal((150, new Vector2(7, 0)), (sleeper.GetAttributeManager().GetCurHp(), sleeper.Position.OnGround()));
    }

    [Fact]
    public void A_commanders_flyers_each_get_a_lane_of_their_own()
    {
        using var drill = new Drill("{ effects = { Totem(1, 1, Strike { Hurt(1) }) } }");
        var flyer = EffectOf(drill, 1)._summonedObjectData![0];
        (flyer._summonedObjectType, flyer._localRotains) = ((int)SummonedObjectType.SummonedObjectType_Weapon, " 10 & x &20.5");
        (flyer._scount, flyer._sRandomMax, flyer._sRadius) = (3, 3, 1f);
        var hero = drill.Battle.Logic.GetHeroScript(Camps.Self)!;
        drill.Battle.Logic.m_skillLogic.SummonFunction_Hero(hero, null, EffectOf(drill, 1), hero.Owner.Position, null);

        var flyers = Game.Current.Objects.Roots.SelectMany(root => root.GetBelow<CProjectile>()).Where(sent => sent.IsRunning);
        Assert.Equal([-2f, 0f, 2f], flyers.Select(sent => MathF.Round(hero.Owner.ToLocal(sent.Owner.Position).X)).Order());
    }

    [Fact]
    public void An_heir_has_his_summoners_strength_and_only_the_skills_that_are_handed_down()
    {
        using var drill = new Drill("{}, {}");
        var corps = InstanceManager.Config.getBaseCorpsConfigId(Drill.OwnCorps)!;
        var summoner = new UnitInfo { _atk = 777, _skillTreeDic = new() { [0] = 11, [2] = 12 } };
        summoner._skillInfoExtDic = new() { [11] = 3, [12] = 4 };

        var heir = Inheritance.ParseInheritfo(" skill:11&skill1:11&skill2:12 ", corps, summoner)!;
        Assert.Equal(777, heir._atk);
        Assert.Equal([0, 2], heir._skillTreeDic!.Keys);
        Assert.Equal((3, 4), (heir._skillInfoExtDic![Drill.Skill(0)], heir._skillInfoExtDic[Drill.Skill(2)]));
        Assert.All(["skill2:12", "skill:many", null], text => Assert.Null(Inheritance.ParseInheritfo(text, corps, summoner)));
    }

    private static bool IsHurt(CUnit unit) => unit.CurHp < unit.MaxHp;

    private static BattleSkillInfo EffectOf(Drill drill, int skill) =>
        drill.Own[0].Skill_Unit_List()[Drill.Skill(skill)]._battleSkillInfoVec![0];

    private static void Summon(Drill drill, int skill, CUnit target) =>
        drill.Battle.Logic.m_skillLogic.SummonFunction_Unit(drill.Own[0], target, EffectOf(drill, skill), target.Position, null, 0);
}
