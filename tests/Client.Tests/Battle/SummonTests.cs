/*
 * Checks what becomes of summoned things: totems, curses, chains, projectiles and whole troops. A
 * test describes its skills in a script, fetches the live effect unit with EffectOf, changes its
 * summon data where needed and then calls the summon function for a soldier or for the commander.
 * After that the battle must run for some seconds, and the outcome is read from damage times, lost
 * health or the list of troops. Summon data has to be changed before the call that uses it.
 */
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
    public void Skill_objects_cast_by_their_condition_and_summoner(bool isCommanders, SummonUseSkillCondition condition, string seconds)
    {
        // The totem lives 5 seconds and acts every 2, which allows casts at 0, 2 and 4. A
        // commander's looping totem skips the cast at 0 unless its condition asks for one on
        // awakening. Without a loop there is one cast, at once for the commander and after one
        // interval for a soldier.
        using var battle = new TwoTroopBattle("{ effects = { Totem(5, 2, Blast(3, { HarmByMaxHealth(1) })) } }");
        var enemy = battle.Place(battle.Enemy[0], 0, 0);
        var effect = EffectOf(battle, 1);
        var skills = battle.Battle.Logic.m_skillLogic;
        effect._summonedObjectData![0]._useSkillCondition = (int)condition;
        if (isCommanders)
            skills.SummonFunction_Hero(battle.Battle.Logic.GetHeroScript(CampIds.Self)!, null, effect, enemy.Position, null);
        else
            Summon(battle, 1, enemy);

        // Times are rounded because a hit lands on a battle step and not exactly on the second.
        Assert.Equal(seconds, string.Join(' ', battle.DamageTimes(enemy, seconds: 8).Select(time => MathF.Round(time))));
        // The run of 8 seconds outlasts the totem, so its object must have gone back to the pool.
        Assert.Equal(0, skills.EnergyBalls.InUse);
    }

    [Fact]
    public void Totem_radius_grows_per_cast_and_resets_on_reuse()
    {
        using var battle = new TwoTroopBattle(
            "{ effects = { Totem(5, 2, Blast(3, { HarmByMaxHealth(1) })) } }, " +
            "{ effects = { Curse(9, Blast(3, { HarmByMaxHealth(1) })) } }");
        var (centre, far) = (battle.Place(battle.Enemy[0], 0, 0), battle.Place(battle.Enemy[1], 0, 6));
        // The blast starts too small for the unit 6 away, and each cast widens it.
        EffectOf(battle, 1)._summonedObjectData![0]._loopAddRadius = 1f;
        Summon(battle, 1, centre);
        battle.Battle.Seconds(1);
        centre.uID = 999_999; // as if another soldier reused the figure: the totem stays
        // One second has already passed, so a hit at 3 is the cast at 4 seconds. The earlier casts
        // fell short, and the totem ends before another one.
        Assert.Equal(3f, Assert.Single(battle.DamageTimes(far, seconds: 5)), 0.1f);

        Summon(battle, 2, centre);
        // The curse travels with its bearer. From here the other unit is 1.5 away and within the
        // radius of 3, which it was not from the old place.
        battle.Place(centre, 0, 4.5f);
        // Being in range is not enough: the curse stays quiet while its bearer lives and goes off
        // once when the bearer dies.
        Assert.Empty(battle.DamageTimes(far, seconds: 3));
        centre.SetUnitDead(true, 0f);
        Assert.Single(battle.DamageTimes(far, seconds: 5));
    }

    [Fact]
    public void Totems_of_dead_units_keep_casting_and_reserve_their_figure()
    {
        using var battle = new TwoTroopBattle("{ effects = { Totem(9, 1, Blast(3, { Harm(100) })) } }");
        var (summoner, enemy) = (battle.Own[0], battle.Place(battle.Enemy[0], 0, 0));
        var pools = BattlePrefabManager.Instance;
        Summon(battle, 1, enemy);
        summoner.SetUnitDead(true, 0f);
        // The unit has to leave the troop first, since its figure could not be handed out before
        // that anyway.
        battle.Battle.StepUntil(() => !battle.Battle.Soldiers(Camp.Self).Contains(summoner), seconds: 3);

        // The totem still depends on the dead summoner's figure, so the pool must supply a
        // different one.
        Assert.NotSame(summoner.Owner, pools.GetUnitToOutScreen(summoner.m_modeName, CampIds.Self));
        Assert.NotEmpty(battle.DamageTimes(enemy, seconds: 3));
        battle.Battle.Seconds(5);
        // The totem's 9 seconds are over by now, which releases the figure for reuse.
        Assert.Same(summoner.Owner, pools.GetUnitToOutScreen(summoner.m_modeName, CampIds.Self));
    }

    [Fact]
    public void Chains_hit_a_limited_number_of_units_once_each()
    {
        using var battle = new TwoTroopBattle("{ effects = { Chain(3, 3, Strike { HarmByMaxHealth(10) }) } }");
        for (var i = 0; i < 5; i++)
            battle.Place(battle.Enemy[i], 0, 3 * i);
        Summon(battle, 1, battle.Enemy[0]);
        battle.Battle.Seconds(2);

        var lost = battle.Enemy[..5].Select(unit => unit.GetAttributeManager()).Select(his => his.GetMaxHp() - his.GetCurHp()).ToArray();
        // Without this check the comparison below would also hold if the chain had hit nobody.
        Assert.NotEqual(0, lost[0]);
        // The first three lose the same amount, so no unit was struck twice, and the remaining two
        // are untouched although they stand at the same spacing.
        Assert.Equal([lost[0], lost[0], lost[0], 0, 0], lost);
    }

    [Fact]
    public void Commander_objects_target_leaders_and_soldier_objects_hit_nearby_units()
    {
        using var battle = new TwoTroopBattle("{ effects = { Totem(1, 0, Strike({ HarmByMaxHealth(1) }, { radius = 6 })) } }");
        // The last four enemies are used because the final one is the leader, which the second
        // half needs. They stand at 0, 1.5, 3 and 4.5, so a radius of 6 covers them all.
        CUnit[] near = [.. battle.Enemy[^4..].Select((unit, i) => battle.Place(unit, 0, 1.5f * i))];
        var (effect, logic) = (EffectOf(battle, 1), battle.Battle.Logic);
        var summoned = effect._summonedObjectData![0];
        summoned._useSkillCondition = (int)SummonUseSkillCondition.ENothing;
        (summoned._battleSkillInfo!._trajectory, summoned._battleSkillInfo.MultipleCount) = ((int)Trajectory.MultipleTarget, 2);
        Summon(battle, 1, near[0]);
        battle.Battle.Seconds(2);
        // Four units are in range, and the multiple count of 2 sets the limit.
        Assert.Equal(2, near.Count(IsHurt));

        // Health is restored so that the injuries of the first half do not count in the second.
        Array.ForEach(near, unit => unit.CurHp = unit.MaxHp);
        (summoned._useSkillCondition, summoned._sRadius) = ((int)SummonUseSkillCondition.EScopeHaveLeader, 6f);
        summoned._battleSkillInfo._trajectory = (int)Trajectory.Link;
        logic.m_skillLogic.SummonFunction_Hero(logic.GetHeroScript(CampIds.Self)!, null, effect, near[0].Position, null);
        battle.Battle.Seconds(2);
        // The commander's object is placed on near[0], yet the leader at the far end is the one
        // hurt.
        Assert.Equal([near[^1]], near.Where(IsHurt));
    }

    [Theory]
    [InlineData(2, 4)]
    [InlineData(3, 2)]
    public void Totems_last_longer_near_enough_units_of_a_race(int needed, int casts)
    {
        using var battle = new TwoTroopBattle("{ effects = { Totem(1.5, 1, Blast(3, { HarmByMaxHealth(1) })) } }");
        // With three units at 0, 2 and 4, a need of 2 is met and a need of 3 is not. A plain life
        // of 1.5 seconds allows casts at 0 and 1. Two extra seconds make it 3.5 and add those at 2
        // and 3.
        CUnit[] group = [.. battle.Enemy[..3].Select((unit, i) => battle.Place(unit, 0, 2 * i))];
        var totem = EffectOf(battle, 1)._summonedObjectData![0];
        (totem._lifeTimeEx, totem._lifeTimeExCondType) = (2f, (int)SummonLifeTimeCondition.EAroundArmyRace);
        totem._lifeTimeExCondValue1 = group[0].m_Race;
        totem._lifeTimeExCondValue2 = needed;
        totem._lifeTimeExCondValue3 = 6;
        Summon(battle, 1, group[0]);

        Assert.Equal(casts, battle.DamageTimes(group[0], seconds: 6).Count);
    }

    [Fact]
    public void Summoned_troops_get_ids_and_positions_and_respect_capacity()
    {
        using var battle = new TwoTroopBattle(
            $"{{ utypeMini = 1, effects = {{ Summon {{ baseCorpsID = {TwoTroopBattle.EnemyCorps}, hpParam = 0.5, lifeTime = 20 }} }} }}");
        var (me, summoned) = (battle.Place(battle.Own[0], 5, 0), EffectOf(battle, 1)._summonedObjectData![0]);
        TwoTroopBattle.MakeReady(me, 1);
        // Two summoned troops may exist at once. The skill is therefore on offer in both rounds of
        // the loop and refused after them.
        summoned._loadMaxCount = 2;
        var heirs = $"skill:{TwoTroopBattle.Skill(0)}";
        // Layout 1 places the troop 4 in front of the caster, so (5, 0) becomes (5, 4). Layout 2
        // starts from the given point, so (-40, 10) becomes (-40, 14). Troop ids advance by 50.
        foreach (var (tid, layout, position, inherited) in
            new[] { (300000u, 1, new Vector2(5, 4), null), (300050u, 2, new Vector2(-40, 14), heirs) })
        {
            Assert.Equal(TwoTroopBattle.Skill(1), me.AI!.CanUseSkill());
            (summoned._layout, summoned._inheritStr) = (layout, inherited);
            battle.Battle.Logic.m_skillLogic.SummonFunction_Unit(me, me, EffectOf(battle, 1), new Vector3(-40, 0, 10), null, 0);
            var troop = battle.Battle.Director.FindTroop(tid)!;
            Assert.Equal((CampIds.Self, 9), (troop.Camp, troop.UnitsMap.Count));
            Assert.InRange(troop.UnitsMap.Values.Min(unit => Vector2.Distance(unit.Position.ToGround(), position)), 0f, 0.1f);
        }
        Assert.Equal(0, me.AI!.CanUseSkill());

        (battle.Battle.ExpectsErrors, summoned._baseCorpsID) = (true, 77777);
        Summon(battle, 1, me);
        Assert.Contains("77777", Assert.Single(battle.Battle.TakeErrors()));
        // The unknown corps adds no troop: there are still the original one and the two summoned.
        Assert.Equal(3, battle.Battle.Troops(Camp.Self).Count);
        summoned._baseCorpsID = TwoTroopBattle.EnemyCorps;

        // The limit of 19 seconds lies inside the troops' life of 20, so the inherited skill has
        // to be used before they vanish.
        battle.Battle.StepUntil(() =>
            battle.Battle.Soldiers(Camp.Self).Cast<CRecordingUnit>().Any(unit => unit.Additions.Count > 0), seconds: 19);
        // Once a summoned troop has expired, its place is free and the skill is offered again.
        battle.Battle.StepUntil(() => me.AI.CanUseSkill() != 0, seconds: 25);
        battle.Battle.StepUntil(() => battle.Battle.Troops(Camp.Self).Count == 1, seconds: 5);
    }

    [Fact]
    public void Units_summoned_inside_obstacles_appear_next_to_them()
    {
        using var drill = new TwoTroopBattle($"{{ effects = {{ Summon {{ baseCorpsID = {TwoTroopBattle.EnemyCorps} }} }} }}",
            battle: "field = 'pass'");
        EffectOf(drill, 1)._summonedObjectData![0]._layout = 2;
        // Layout 2 shifts the point by 4, which puts the troop at the origin, on ground that is
        // blocked in this field.
        drill.Battle.Logic.m_skillLogic.SummonFunction_Unit(drill.Own[0], null, EffectOf(drill, 1), new Vector3(0, 0, -4), null, 0);

        var troop = drill.Battle.Director.FindTroop(BattleResourcesManager.Sum_Tid)!;
        // The search radius of 0.2 accepts a unit just when it practically stands on walkable
        // ground.
        Assert.All(troop.UnitsMap.Values, unit => Assert.True(Game.Current.Navigation.FindNearest(unit.Position, 0.2f, -1, out _)));
        Assert.All(troop.UnitsMap.Values, unit => Assert.InRange(Vector3.Distance(unit.Position, Vector3.Zero), 1f, 6f));
    }

    [Fact]
    public void Dormant_units_replace_the_caster_with_part_of_its_health()
    {
        using var battle = new TwoTroopBattle("{ effects = { Summon { hpParam = 0.5 } } }");
        var me = battle.Own[0];
        var sleeper = battle.Own[1];
        var summoned = EffectOf(battle, 1)._summonedObjectData![0];
        (summoned._summonedObjectType, summoned._targetPosX) = ((int)SummonedObjectType.SummonedObjectType_Unit, 7f);
        // The sleeper must be marked as a summon and be void beforehand, because the summon wakes
        // an existing unit here and creates none.
        sleeper.GetAttributeManager().SetSummon(1);
        sleeper.SetVoidUnit(true, 0f);
        me.GetAttributeManager().SetCurHp(301);
        Summon(battle, 1, me);

        Assert.Equal((true, false), (me.Unit_Void(), sleeper.Unit_Void()));
        // Half of 301 is 150.5, which is cut to 150. The position comes from the summon data and
        // not from the caster.
        Assert.Equal((150, new Vector2(7, 0)), (sleeper.GetAttributeManager().GetCurHp(), sleeper.Position.ToGround()));
    }

    [Fact]
    public void Commander_projectiles_use_separate_lanes()
    {
        using var battle = new TwoTroopBattle("{ effects = { Totem(1, 1, Strike { HarmByMaxHealth(1) }) } }");
        // The rotation text has stray spaces and a middle part that is no number. Three
        // projectiles must leave nevertheless.
        var flyer = EffectOf(battle, 1)._summonedObjectData![0];
        (flyer._summonedObjectType, flyer._localRotains) = ((int)SummonedObjectType.SummonedObjectType_Weapon, " 10 & x &20.5");
        flyer._scount = 3;
        flyer._sRandomMax = 3;
        flyer._sRadius = 1f;
        var hero = battle.Battle.Logic.GetHeroScript(CampIds.Self)!;
        battle.Battle.Logic.m_skillLogic.SummonFunction_Hero(hero, null, EffectOf(battle, 1), hero.Owner.Position, null);

        var flyers = Game.Current.Objects.Roots.SelectMany(root => root.GetInSubtree<CProjectile>()).Where(sent => sent.IsRunning);
        // Positions are compared in the commander's local space, so its facing does not matter.
        // Sorting makes the order of launch irrelevant, and the lanes lie 2 apart.
        Assert.Equal([-2f, 0f, 2f], flyers.Select(sent => MathF.Round(hero.Owner.ToLocal(sent.Owner.Position).X)).Order());
    }

    [Fact]
    public void Summoned_units_inherit_strength_and_selected_skills()
    {
        using var battle = new TwoTroopBattle("{}, {}");
        var corps = InstanceManager.Config.getBaseCorpsConfigId(TwoTroopBattle.OwnCorps)!;
        var summoner = new UnitInfo { _atk = 777, _skillTreeDic = new() { [0] = 11, [2] = 12 } };
        summoner._skillInfoExtDic = new() { [11] = 3, [12] = 4 };

        // Each part names a slot of the heir and a skill of the summoner whose level it takes
        // over. Skill 11 has level 3, so the corps' own skill 0 gets 3, and likewise 12 passes on
        // 4. The part for slot 1 adds nothing.
        var heir = SummonInheritanceParser.ParseInheritfo(" skill:11&skill1:11&skill2:12 ", corps, summoner)!;
        Assert.Equal(777, heir._atk);
        Assert.Equal([0, 2], heir._skillTreeDic!.Keys);
        Assert.Equal((3, 4), (heir._skillInfoExtDic![TwoTroopBattle.Skill(0)], heir._skillInfoExtDic[TwoTroopBattle.Skill(2)]));
        // The plain skill part is required and its id must be a number, otherwise there is no heir
        // at all.
        Assert.All(["skill2:12", "skill:many", null], text => Assert.Null(SummonInheritanceParser.ParseInheritfo(text, corps, summoner)));
    }

    private static bool IsHurt(CUnit unit) => unit.CurHp < unit.MaxHp;

    /// <summary>
    /// Returns the unit's own effect object and not a copy, which is why a change made through it
    /// holds for later summons.
    /// </summary>
    private static BattleSkillInfo EffectOf(TwoTroopBattle battle, int skill) =>
        battle.Own[0].Skill_Unit_List()[TwoTroopBattle.Skill(skill)]._battleSkillInfoVec![0];

    /// <summary>
    /// Calls the summon logic directly, so neither the unit's AI nor its readiness has a say.
    /// </summary>
    private static void Summon(TwoTroopBattle battle, int skill, CUnit target) =>
        battle.Battle.Logic.m_skillLogic.SummonFunction_Unit(battle.Own[0], target, EffectOf(battle, skill), target.Position, null, 0);
}
