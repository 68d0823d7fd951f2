/*
 * Checks how CorpsDataManager and DynamicMonsterInfoManager turn server messages, Lua tables and
 * battle reports into the values that a battle works with. The constructor defines the Lua
 * function for the stats, adds the manager and delivers message 102, which gives it corps 1 with
 * soldier 7. The tests then pass units, squares and formations by reference and look at what was
 * filled in or removed. Those that need more Lua modules define them just before the call that
 * reads them.
 */
using GameHost;
using Xunit;

/// <summary>Conversion of corps into the soldiers of a battle.</summary>
public sealed class BattleBridgeTests : DataTestGame
{
    private readonly CorpsDataManager corps;

    /// <summary>
    /// The manager must exist before message 102 arrives, as it takes its corps from there. The Lua
    /// function makes the origin of the stats visible: soldier 7 gets 500 + 7 = 507 hp, and the 4
    /// stars of its corps become its attack.
    /// </summary>
    public BattleBridgeTests()
    {
        Script("""
            CorpsDataMgr = { GetSoldierData = function(corps, soldier, star, camp)
              return { hp = 500 + soldier, atk = star, crit = 0.5 }
            end }
            """);
        corps = Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        Receive(102, """
            {'soldiers':[{'id':7,'baseId':11,'skill1Lv':15,'skill2Lv':0,'skill5Lv':7}],
             'corps':[{'id':1,'advLv':2,'star':4,'soldier1Id':7,'skillStar1':2}],'equips':[],'soulHearts':[]}
            """);
    }

    /// <summary>
    /// A level is packed with the star of its skill: skill1Lv 15 and skillStar1 2 give 2 * 1000 +
    /// 15 = 2015, and a soldier that is not summoned has 3,000,000 on top. Slot 2 has level 0, so
    /// it is dropped from the skill tree.
    /// </summary>
    [Fact]
    public void Soldiers_get_their_stats_and_packed_skill_levels()
    {
        var unit = Soldier();
        corps.UpdateUnitInfo(ref unit, (int)Camp.Self, 1, battleType: 1);
        Assert.Equal((507, 4, 0.5f, 7), (unit._hp, unit._atk, unit._crit, unit._soldierId));
        Assert.Equal(3_002_015, unit._skillInfoExtDic![101]);
        Assert.Equal(1, unit._skillInfoExtDic[105]);
        Assert.DoesNotContain(2, unit._skillTreeDic!.Keys);

        // A summoned soldier has its skills in a list whose index is the slot, with 0 for an empty
        // one. Skill 102 has level 0 and must not get an entry.
        var summoned = Soldier();
        (summoned._summon, summoned._skillList) = (1, [100, 101, 102, 0, 0, 105, 0, 0, 0, 0, 0, 0]);
        corps.UpdateUnitInfo(ref summoned, (int)Camp.Self, 1, battleType: 1);
        Assert.Equal(2_015, summoned._skillInfoExtDic![101]);
        Assert.False(summoned._skillInfoExtDic.ContainsKey(102));
    }

    [Fact]
    public void Monsters_keep_only_the_skills_that_their_group_unlocks()
    {
        // The dictionaries are keyed by position, and bossPos names the same position 1, so this
        // monster is the boss and gets bossparam as well as hpParam.
        var group = new CopyNpcGroupInfo { bossPos = 1, hpParam = 1.5f, bossparam = 2, skillLock = 3, skillLv = 4 };
        group.MonsIdDic[1] = 500;
        group.LvDic[1] = 1;
        group.StarDic[1] = 1;
        group.QualityDic[1] = 1;
        var boss = new CorpsData(500, 1, 1, group);
        var (square, unit) = (new UnitSquareInfo(), Soldier());
        unit._hp = 101;
        corps.UpdateUnitInfoCopyData(ref square, ref unit, boss);
        // The fraction is dropped between the two factors: 101 * 1.5 gives 151, and 151 * 2 gives
        // 302. Multiplying all at once would give 303.
        Assert.Equal((302, true, true, -100f), (unit._hp, unit._bossTroop, square._bossTroop, unit._lifeTime));
        // With skillLock 3, slots 0, 1 and 2 stay and slot 5 goes. The unlocked skills 1 and 2
        // take the level 4 of the group, while skill 3 has level 0.
        Assert.Equal([0, 1, 2], unit._skillTreeDic!.Keys);
        Assert.Equal(4, unit._skillInfoExtDic![102]);
        Assert.Equal((4, 4, 0), (boss.GetSkillLv(1), boss.GetSkillLv(2), boss.GetSkillLv(3)));
    }

    /// <summary>
    /// Only battle type 4 looks at the report. Kind 11 has three survivors but keeps its 2 places,
    /// kind 13 has none and is cleared, and kind 12 is not added because the formation does not ask
    /// for it.
    /// </summary>
    [Fact]
    public void Tower_battles_use_the_survivors_of_the_last_one()
    {
        var report = new Report_Troop { soldierList = [Survivor(11, 0.5f), Survivor(11, 1f), Survivor(11, 1f), Survivor(12, 1f)] };
        var info = new BaseCorpsInfo { _soldier1 = 11, _value1 = 2, _soldier2 = 13, _value2 = 4 };
        corps.UpdateBaseCorpsFormation(ref info, report, battleType: 1);
        Assert.Equal(4, info._value2);
        corps.UpdateBaseCorpsFormation(ref info, report, battleType: 4);
        Assert.Equal((11, 2, 0, 0), (info._soldier1, info._value1, info._soldier2, info._value2));

        var square = new UnitSquareInfo { _units = [Soldier(), Soldier()] };
        square._units[0]._maxHp = square._units[1]._maxHp = 101;
        corps.UpdateUnitSquareInfo_Hp(ref square, report, battleType: 4);
        // Survivors are dealt to units of their kind in the order of the report: the first has
        // half of 101, rounded down to 50, and the second is unhurt.
        Assert.Equal([50, 101], square._units.Select(u => u._hp));
    }

    [Fact]
    public void Corps_lost_in_the_tower_miss_one_battle()
    {
        Script("""
            local fallen = { _corpsid = 1, _destruction = 1, _destructionStatus = 1, soldierList = { { _modeid = 11 } } }
            MagicTowerDataMgr = { GetMagicBattleInfo = function() return { selfDetail = { fallen } } end }
            """);
        corps.OnUpdateWin_MagicBattleData(4);
        // The calls build on each other, so their order matters. Type 1 neither blocks the corps
        // nor uses up its penalty, the first battle of type 4 goes without it, and the next one
        // has it again.
        Assert.Equal([true, false, true], new[] { 1, 4, 4 }.Select(battleType =>
        {
            corps.UpdateCorpsData((int)Camp.Self, battleType);
            return corps.GetCorpsIsEnable(1);
        }));
    }

    /// <summary>
    /// The first query finds no Lua module and must not be remembered as an empty answer, or the
    /// second one for the same mission would find nothing.
    /// </summary>
    [Fact]
    public void Mission_waves_are_queried_until_scripts_provide_them()
    {
        var waves = DynamicMonsterInfoManager.Instance;
        waves.InitDynamicMonstersConfig(5);
        Assert.False(waves.IsHaveMissionData(5));
        Script("""
            DynamicMonsterInfoDataMgr = { GetDynamicMonsters = function(mission)
              return { { index = 3, roundId = 0 }, { index = 2, roundId = 2, cropsId = 501, starTime = 1.5 }, { index = 4, roundId = 2 } }
            end }
            """);
        waves.InitDynamicMonstersConfig(5);
        var last = waves.GetDymicMonsterInfos(5)![waves.GetCurMissionIDMaxRound(5)];
        // Round 2 owns the rows 2 and 4, which become its bounds. Row 3 belongs to round 0 and
        // must not count, although it lies between them.
        Assert.Equal((2, 4), (last._minIndex, last._maxIndex));
        var first = last._dynamicMonsterDataDic[last._minIndex];
        Assert.Equal((501, 1.5f, 5), (first._cropsId, first._delayTime, first._missionId));
    }

    [Fact]
    public void Monster_groups_become_opponents_with_equal_weapon_levels()
    {
        Script("""
            BaseMonsterFormationDataMgr = { FuncGetById = function(id)
              local group = { id = id, weapon1 = 31, weapon2 = 32, weapon1Lv = 1002005, monster1 = 501, monster3 = 502,
                auraEffectInfo = "fire", nextMonsterID = "12,13", delayAI = "1.5|2" }
              for slot = 1, 12 do group["info" .. slot] = "5|2|3" end
              return group
            end }
            GlobalFunc = { GetPvpEmbattleData = function()
              return { pvpData = { { CorpsId = 1, BaseId = 9, PlaceID = 4 }, { CorpsId = 2 }, { CorpsId = 3 } },
                pvpWeaponData = { { weaponSkillId = 41, Lv = 5 }, { weaponSkillId = 42, Lv = 9 } } }
            end }
            """);
        corps.OnUpdateCorpsOppDataList(7, 1, 0);
        // Tids start at 200000 and go up by 100 for each monster present, so the empty slot 2 uses
        // none, while PlaceID keeps the slot number 3. Only the first opponent carries the aura.
        Assert.Equal([(501, 200000u, 1, "fire"), (502, 200100u, 3, null)],
            corps.getCorpsOppDataList().Select(c => (c.BaseId, c.Tid, c.PlaceID, c.AuraPath)));
        // The packed 1002005 stands for star 1, advLv 2 and level 5. Weapon 32 has no value of its
        // own here and gets the same.
        Assert.Equal([(31, 5, 2, 1), (32, 5, 2, 1)], corps.getWeaponOppDataList().Select(w => (w.SkillId, w.Lv, w.advLv, w.Star)));

        // The second source replaces the opponents of the first. Its weapons come with levels 5
        // and 9, but both end up with 5, the level of the first.
        corps.OnUpdateCorpsOppDataList(7, 2, 0);
        Assert.Equal([200000u, 200100u, 200200u], corps.getCorpsOppDataList().Select(c => c.Tid));
        Assert.Equal([(41, 5), (42, 5)], corps.getWeaponOppDataList().Select(w => (w.SkillId, w.Lv)));
    }

    /// <summary>
    /// Builds a new dictionary per call, because the conversions remove skills from it. Its keys
    /// are slots and its values skill ids. Kind 11 matches the baseId of soldier 7 in message 102.
    /// </summary>
    private static UnitInfo Soldier() => new()
    {
        _modeid = 11,
        _skillTreeDic = new() { [0] = 100, [1] = 101, [2] = 102, [5] = 105 },
    };

    private static Report_Unit Survivor(int kind, float ratio) => new() { _modeid = kind, _ratio = ratio };
}
