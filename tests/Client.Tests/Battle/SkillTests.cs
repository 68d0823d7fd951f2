/*
 * Tests the skill catalogue with small Lua tables: reading rows, copying skills, levelling them up
 * by text entries and describing them. The constructor defines the tables and loads units first,
 * then skills, conditions, results and passives, which refer to one another by id.
 * GetSequenceSkillInfo with an id alone gives the catalogue's own record, so a change to it shows
 * in later copies. With a second argument it fills a separate copy, which tests can level up
 * freely. Copy wraps that second form for the one active skill.
 */
using GameHost;
using Xunit;

public sealed class SkillTests : HeadlessGame
{
    private readonly LuaManager scripts;
    private readonly BattleSkillsManager catalogue;

    public SkillTests()
    {
        scripts = Facade.AddManager<LuaManager>(ManagerName.Lua);
        // The tables contain deliberate faults: a repeated uid 5, an attack that is no number, a
        // plain string among the rows, a result without rid and a passive without results.
        // References to 404 have no row at all. Unit 5 occurs twice in the skill's sequence, so
        // tests can tell copies from shared objects.
        scripts.DoString("""
            SkillMovieDataMgr = { FunGetNameBySkillId = function(id) return { name = "skill " .. id } end }
            Units = {
              { uid = 5, atk = 100, scope = 2, radius = 1.5, offsetAngles = { 10, -10 },
                toAttributes = { { attributesid = 6, percent = 0.5, offset = 8, endMode = "spark", critInfo = { { value = 20 } } } },
                sequelaes = { { sequelaeid = 3, offset = -4, percent = 2 } }, uidExt = {} },
            }
            MoreUnits = {
              { uid = 5, atk = 1 },
              { uid = 9, atk = "7", uidExt = { { uide = 5 }, { uide = 404 } },
                summonedObjects = { { suide = 5, baseCorpsID = 3, hpParam = 0.5, loopAddRadius = 3, sendPointStr = "1 & 2.5 &3",
                  position = { { radius = 1 }, { radius = 4, layout = 2 } } } } },
              { uid = 10, atk = "much" },
              "no row",
            }
            Skills = {
              { sid = 11000001, utype = 1, cd = 8, sequence = { { uid = 5 }, { uid = 9 }, { uid = 5 } }, passivenessTable = { { rid = 7 } },
                additionTable = {}, intervalTimeTable = { { actionTime = 0.5 } }, intervalActionTable = { { actionName = "Skill" } } },
            }
            Conditions = { { cid = 1, percent = 0.3 } }
            Results = { { rid = 7, value = 3, uidExt = 5 }, { rid = 8, percent = 30, uidExt = -1 }, { value = 9 } }
            Passives = {
              { psid = 20, utype = 2, sequence = { { cid = { 1 }, rid = { 7 } }, { cid = {}, rid = { 8, 404 } } } },
              { psid = 21, sequence = { { cid = { 1 } } } },
            }
            """);
        catalogue = BattleSkillsManager.Instance;
        // Units must be loaded before MoreUnits, because the first row with an id is kept. Loading
        // succeeds although some rows of the later tables are skipped.
        Assert.True(catalogue.initConfig("Units"));
        Assert.True(catalogue.initConfig("MoreUnits"));
        Assert.True(catalogue.initSequenceSkills("Skills"));
        Assert.True(catalogue.initPassiveConditions("Conditions"));
        Assert.True(catalogue.initPassiveResults("Results"));
        Assert.True(catalogue.initSequencePassiveSkills("Passives"));
    }

    [Fact]
    public void Skill_catalogue_keeps_the_first_row_per_id_and_skips_invalid_ones()
    {
        Assert.Equal([5, 9], catalogue.BattleSkillInfoDic.Keys.Order());
        Assert.Equal([20], catalogue.BattleSequenceSkillInfo_PasDic.Keys);
        // The 100 comes from Units; the later row with uid 5 and attack 1 is ignored.
        Assert.Equal(100, catalogue.BattleSkillInfoDic[5].Atk.v);
        Assert.Equal(4, Logged.Count(l => l.Text.Contains("skipped the row")));
        Assert.Contains(Logged, l => l.Text.StartsWith("MoreUnits: skipped the row with uid 10")
            && l.Text.EndsWith("invalid value \"much\" for \"atk\""));
        // A missing table is reported by the result and not by an exception.
        Assert.False(catalogue.initConfig("NoTable"));
        // Skill names come from this script table, so skills cannot be loaded without it, even
        // though their own rows are fine.
        scripts.DoString("SkillMovieDataMgr = nil");
        Assert.False(catalogue.initSequenceSkills("Skills"));
        // The type is the row's utype for active and passive skills alike, and 0 for an unknown
        // id.
        Assert.Equal((1, 2, 0), (catalogue.GetSkillType(11000001), catalogue.GetSkillType(20), catalogue.GetSkillType(404)));
    }

    [Fact]
    public void Skill_rows_are_read_with_nested_records()
    {
        var unit = catalogue.BattleSkillInfoDic[9];
        // The reference to 404 keeps its place in the list as a record with _uid 0, so positions
        // still match the row.
        Assert.Equal([5, 0], unit._uidExtData!.Select(u => u._uid));
        var summoned = Assert.Single(unit._summonedObjectData!);
        Assert.Equal((5, 3, 0.5f), (summoned._battleSkillInfo!._uid, summoned._baseCorpsID, summoned._hpParam));
        // The object has two positions but gives one record, which holds the radius and layout of
        // the last. loopAddRadius is taken from the outer row.
        Assert.Equal((4f, 2, 3f), (summoned._radius, summoned._layout, summoned._loopAddRadius));
        // The text "1 & 2.5 &3" is split at the ampersands, and blanks around the parts do no
        // harm.
        Assert.Equal(new System.Numerics.Vector3(1f, 2.5f, 3f), summoned._sendPoint);
        // An empty uidExt table is read as null, not as an empty list, so users of the field must
        // expect null.
        Assert.Null(catalogue.BattleSkillInfoDic[5]._uidExtData);
        Assert.Equal([10f, -10f], catalogue.BattleSkillInfoDic[5]._offsetAngles!);
        var skill = catalogue.GetSequenceSkillInfo(11000001)!;
        Assert.Equal(("skill 11000001", 8, null), (skill._name, skill.CD.v, skill._battleSkillInfoExtVec));
        Assert.Equal(("Skill", 0.5f), (skill._intervalActionList![0].actionName, skill._intervalTimeList![0]));
    }

    [Fact]
    public void Skill_copies_are_deep_and_equal()
    {
        var (first, second) = (Copy(), Copy());
        Assert.Equal([5, 9, 5], first._battleSkillInfoVec!.Select(u => u._uid));
        // Copying stamps the skill's id and its passive results on each unit; the unit rows
        // themselves have neither.
        Assert.All(first._battleSkillInfoVec!, u => Assert.Equal((11000001, 7), (u._sid, Assert.Single(u._passivenessList!))));
        var unit = first._battleSkillInfoVec![0];
        Assert.NotSame(unit, first._battleSkillInfoVec[2]);
        Assert.Equal((int)ScopeType.Part, unit.Scope);
        // Scope gives a ScopeType, which is not the raw number of the row kept in _scope.
        Assert.NotEqual(unit.Scope, unit._scope);
        // Changes a value at several depths of one unit. The same unit later in the sequence, a
        // second copy and the catalogue must all keep 20, -4 and two angles.
        unit._sattributeData![0]._critInfoVec![0]._value = 1;
        unit._sequelaeData![0].Offset = 0;
        unit._offsetAngles!.Clear();
        foreach (var other in new[] { first._battleSkillInfoVec[2], second._battleSkillInfoVec![0], catalogue.BattleSkillInfoDic[5] })
        {
            Assert.Equal(20, other._sattributeData![0]._critInfoVec![0]._value);
            Assert.Equal((-4, 2), (other._sequelaeData![0].Offset.v, other._offsetAngles!.Count));
        }
        // An unknown id gives false, even when the record passed in is already filled.
        Assert.False(catalogue.GetSequenceSkillInfo(404, first));
    }

    [Fact]
    public void End_effects_are_copied_only_at_the_top_level()
    {
        var units = Copy()._battleSkillInfoVec!;
        Assert.Equal("spark", units[0]._sattributeData![0]._endMode);
        // An attached or summoned unit loses only the end effect. Its other values are copied, as
        // the percentage of 0.5 below shows.
        Assert.Null(units[1]._uidExtData![0]._sattributeData![0]._endMode);
        Assert.Null(units[1]._summonedObjectData![0]._battleSkillInfo!._sattributeData![0]._endMode);
        Assert.Equal(0.5f, units[1]._uidExtData![0]._sattributeData![0]._percent.v);
    }

    [Fact]
    public void Hit_rate_corrections_propagate_to_all_delivered_effects()
    {
        // Set on the catalogue's own record, from which Copy passes it on to the unit, the
        // summoned object and the unit which that object carries.
        catalogue.GetSequenceSkillInfo(11000001)!._hitRateCorrect = 0.25f;
        var unit = Copy()._battleSkillInfoVec![1];
        var summoned = unit._summonedObjectData![0];
        Assert.Equal((0.25f, 0.25f, 0.25f), (unit._hitRateCorrect, summoned._missCorrect, summoned._battleSkillInfo!._hitRateCorrect));
        Assert.Equal([7], summoned._battleSkillInfo._passivenessList!);
    }

    [Fact]
    public void A_passive_skill_is_copied_with_its_conditions_and_results()
    {
        var copy = new BattleSequenceSkillInfo_Pas();
        Assert.True(catalogue.GetSequencePassiveSkillInfo(20, copy));
        // The sequence has two steps, whose conditions and results are joined into one list each.
        // The step without conditions adds none, and the missing result 404 stays as a record with
        // _rid 0.
        Assert.Equal([1], copy._passiveConditionsList!.Select(c => c._cid));
        Assert.Equal([7, 8, 0], copy._passiveResultsList!.Select(r => r._rid));
        // The attached unit carries the id of the passive skill, 20, as its _sid.
        Assert.Equal((20, 5), (copy._passiveResultsList![0]._uidExtData!._sid, copy._passiveResultsList[0]._uidExtData!._uid));
        // The row's uidExt of -1 means no unit: it is stored as 0 and nothing is attached.
        Assert.Equal((0, null), (copy._passiveResultsList[1]._uidExt, copy._passiveResultsList[1]._uidExtData));
        copy._passiveResultsList[0]._value = 0;
        Assert.Equal(3, catalogue.GetSequencePassiveSkillInfo(20)!._passiveResultsList![0]._value.v);
    }

    // Expected are the attack of unit 5, the percentage and offset of its attribute, and the percentage and offset of its sequela.
    [Theory]
    [InlineData("uid:5:atk:3", 10, 0, 1, 130, 0.5f, 8, 2f, -4)]
    [InlineData(" uid:5:atk:3 && uid:5:toAttributes:attributesid:6:percent:0.01&", 10, 0, 1, 130, 0.60125f, 8, 2f, -4)]
    [InlineData("uid:5:atk:3", 1, 9, 9, 100, 0.5f, 8, 2f, -4)]
    [InlineData("additionType:1:uid:5:atk:0.1", 2, 0, 1, 110, 0.5f, 8, 2f, -4)]
    [InlineData("additionType:1:uid:5:atk:-0.1", 2, 0, 1, -110, 0.5f, 8, 2f, -4)]
    [InlineData("toAttributes:attributesid:6:uid:5:sequelaes:sequelaeid:3:percent:1", 2, 0, 1, 100, 0.5f, 8, 3.025f, -4)]
    [InlineData("additionType:1:uid:5:sequelaes:sequelaeid:3:percent:1", 2, 0, 1, 100, 0.5f, 8, 3.025f, -4)]
    [InlineData("additionType:1:uid:5:sequelaes:sequelaeid:3:offset:2", 2, 0, 1, 100, 0.5f, 8, 2f, -2)]
    [InlineData("additionType:1:uid:5:toAttributes:attributesid:6:offset:1", 2, 0, 1, 100, 0.5f, 16, 2f, -4)]
    [InlineData("uid:5:toAttributes:attributesid:6:atk:3&atk:3&uid:5:atk&uid:5:size:3&uid:x:atk:3&uid:5:atk:1",
        2, 0, 1, 101, 0.5f, 8, 2f, -4)]
    public void Skills_level_up_by_their_text(
        string text, int level, int breaks, int star, int atk, float percent, int offset, float sequelaPercent, int sequelaOffset)
    {
        // Written to the catalogue's record, so Copy has to come after it. With n = level - 1, the
        // expected gains fit n + 0.0125 * n * (n + 1) steps: 1.025 at level 2 and 10.125 at level
        // 10. An attack step of 3 at level 10 is 30.375, which takes 100 to 130, while the
        // percentage keeps its fraction, 0.5 + 0.10125. Level 1 adds nothing.
        catalogue.GetSequenceSkillInfo(11000001)!._levAnalysis = text;
        var skill = Copy();
        // With additionType 1, attack and attribute offset grow by a share of themselves: 100 *
        // 0.1 * 1.025 gives 110, and 8 * 1.025 takes 8 to 16. Sequelas still add the plain amount,
        // 2 + 1.025 = 3.025. A negative share turns the sign of the attack, to -110. Blanks, empty
        // entries and a different order of the keys are accepted, and malformed entries are passed
        // over, so in the last case only "uid:5:atk:1" counts.
        catalogue.UpdateSkillInfo(skill, level, breaks, star);
        // An entry names a unit by its id, so both places of unit 5 in the sequence have to grow
        // alike.
        foreach (var unit in new[] { skill._battleSkillInfoVec![0], skill._battleSkillInfoVec[2] })
        {
            Assert.Equal((atk, offset, sequelaOffset), (unit.Atk.v, unit._sattributeData![0].Offset.v, unit._sequelaeData![0].Offset.v));
            Assert.Equal(percent, unit._sattributeData[0]._percent.v, 1e-5f);
            Assert.Equal(sequelaPercent, unit._sequelaeData[0]._percent.v, 1e-5f);
        }
        // Levelling up a copy must leave the catalogue's unit at its base value, or gains would
        // pile up from copy to copy.
        Assert.Equal(100, catalogue.BattleSkillInfoDic[5].Atk.v);
    }

    [Fact]
    public void Break_levels_star_levels_heroes_and_weapons_scale_skills_differently()
    {
        var record = catalogue.GetSequenceSkillInfo(11000001)!;
        // The keys uide and suide lead to units attached to or summoned by unit 9, and baseCorpsID
        // to the summoned object itself.
        record._levAnalysis =
            "uid:9:uidExt:uide:5:atk:10&uid:9:summonedObjects:suide:5:atk:10&uid:9:summonedObjects:baseCorpsID:3:hpParam:1";
        record._intensifyLevAnalysis = "additionType:1:uid:5:sequelaes:sequelaeid:3:percent:0.5&uid:5:atk:4";
        record._starLevAnalysis =
            "uid:5:toAttributes:attributesid:6:critInfo:1:value:2&uid:5:delay:1&uid:5:toAttributes:attributesid:6:time:3";
        var skill = Copy();
        catalogue.UpdateSkillInfoGod(skill, 10, 2, 3);
        var (unit, summoner) = (skill._battleSkillInfoVec![0], skill._battleSkillInfoVec[1]);
        // A hero's level 10 counts as 19.8 steps, against 10.125 for an ordinary skill: 100 + 10 *
        // 19.8 = 298, and 0.5 + 19.8 = 20.3 below.
        Assert.Equal((298, 298), (summoner._uidExtData![0].Atk.v, summoner._summonedObjectData![0]._battleSkillInfo!.Atk.v));
        Assert.Equal(20.3f, summoner._summonedObjectData[0]._hpParam, 1e-4f);
        // Break level 2 adds 9 to the attack. That gain is kept in AtkExtBreakLv, apart from
        // AtkExtLv, which stays 0 because no level entry concerns the attack of this unit.
        Assert.Equal((109, 0, 9), (unit.Atk.v, unit.AtkExtLv.v, unit.AtkExtBreakLv.v));
        Assert.Equal(4.25f, unit._sequelaeData![0]._percent.v);
        // Star level 3 counts as two steps. They raise the delay by 2 and the time by 6, but lower
        // the critInfo value, 20 - 2 * 2 = 16.
        Assert.Equal((16, 2f, 6f), (unit._sattributeData![0]._critInfoVec![0]._value, unit._sDelay, unit._sattributeData[0]._time));

        // A fresh copy is needed, as the first one already contains the hero's gains.
        skill = Copy();
        catalogue.UpdateSkillInfoWeapon(skill, 20, 0, 0);
        // For weapons, level 20 counts as 29 steps: 100 + 10 * 29 = 390.
        Assert.Equal(390, skill._battleSkillInfoVec![1]._uidExtData![0].Atk.v);
    }

    [Theory]
    [InlineData("rid:7:value:3", 0, 3, 0, 9, 30f, 100, 8)]
    [InlineData("rid:7:value:3", 1, 3, 0, 9, 30f, 100, 8)]
    [InlineData("rid:8:percent:0.5", 0, 3, 0, 3, 31.0375f, 100, 8)]
    [InlineData("rid:7:uidExt:5:atk:10&rid:7:uidExt:6:atk:10", 0, 3, 0, 3, 30f, 120, 8)]
    [InlineData("rid:7:uidExt:6:toAttributes:attributesid:6:offset:2", 0, 3, 0, 3, 30f, 100, 12)]
    public void Passive_skills_level_up_by_their_text(
        string text, int symbol, int level, int breaks, int value, float percent, int atk, int offset)
    {
        var copy = new BattleSequenceSkillInfo_Pas();
        catalogue.GetSequencePassiveSkillInfo(20, copy);
        (copy._levAnalysis, copy._symbolType) = (text, symbol);
        // Level 3 counts as 2.075 steps. The value becomes 3 + 6.225, cut to 9, and the percentage
        // 30 + 0.5 * 2.075 = 31.0375. The symbol type makes no difference to the value.
        catalogue.UpdateSkillPasInfo(copy, level, breaks, 1);
        var results = copy._passiveResultsList!;
        var unit = results[0]._uidExtData!;
        // An attack entry counts only if its uidExt matches the attached unit 5: 10 * 2.075 takes
        // 100 to 120, and the entry for 6 adds nothing. An attribute entry is applied even under
        // uidExt 6, so the offset rises from 8 to 12.
        Assert.Equal((value, atk, offset), (results[0]._value.v, unit.Atk.v, unit._sattributeData![0].Offset.v));
        Assert.Equal(percent, results[1]._percent.v, 1e-4f);
    }

    [Theory]
    [InlineData("0.5", 45f), InlineData("-0.5", -45f)]
    public void Passive_percentages_rise_only_with_the_first_break_level(string amount, float percent)
    {
        var copy = new BattleSequenceSkillInfo_Pas();
        catalogue.GetSequencePassiveSkillInfo(20, copy);
        (copy._intensifyLevAnalysis, copy._symbolType) = ("rid:8:percent:" + amount, 1);
        catalogue.UpdateSkillPasInfo(copy, 1, 4, 1);
        // Break level 4 still gives a single step, 30 * 1.5 = 45, and is not multiplied by the
        // level. A negative amount gives the same size with the opposite sign.
        Assert.Equal(percent, copy._passiveResultsList![1]._percent.v);
    }

    /// <summary>
    /// In Lua, the record passed in comes back as the second result, after the success flag, and is
    /// the same object. Scripts can therefore use either one.
    /// </summary>
    [Fact]
    public void Scripts_receive_filled_records() => scripts.DoString("""
        local catalogue, skill = GameHost.BattleSkillsManager.Instance, GameHost.BattleSequenceSkillInfo.New()
        local found, filled = catalogue:GetSequenceSkillInfo(11000001, skill)
        assert(found and filled == skill and select(2, catalogue:UpdateSkillInfo(skill, 2, 0, 0)) == skill)
        assert(GameHost.TroopsSkill.New(GameHost.TroopsSkill.New()).Level == 0)
        """);

    [Fact]
    public void Skill_positions_do_not_inherit_keys_and_descriptions_use_the_first_match()
    {
        scripts.DoString("""
            Odd = { { uid = 77, uidExt = { { uide = 404 } }, summonedObjects = { { angle = 9, speed = 1, position = { { speed = 5 } } } },
              toAttributes = { { attributesid = 6, time = 1, percent = 3 }, { attributesid = 6, time = 2, percent = 4 } } } }
            """);
        catalogue.initConfig("Odd");
        var unit = catalogue.BattleSkillInfoDic[77];
        // The angle is read from the position alone and stays 0 although the outer row has 9. The
        // speed is read from the outer row alone, so the position's 5 is ignored.
        Assert.Equal((0f, 1f), (unit._summonedObjectData![0]._angle, unit._summonedObjectData[0]._speed));
        // A reference without a row leaves a record that is not enabled.
        Assert.False(unit._uidExtData![0]._enable);
        var (skill, numbers) = (new BattleSequenceSkillInfo { _battleSkillInfoVec = [unit] }, new string[2]);
        // Two attributes share the id 6. The time shown is that of the first, 1, but the
        // percentage is that of the last, 4.
        catalogue.AnalysisString(skill, "uid:77:toAttributes:attributesid:6:time", numbers, 0);
        catalogue.AnalysisString(skill, "uid:77:toAttributes:attributesid:6:percent", numbers, 1);
        Assert.Equal(["1", "4"], numbers);
    }

    [Theory]
    [InlineData("uid:5:atk", "100"), InlineData("uid:5:sequelaes:sequelaeid:3:offset", "4")]
    [InlineData("uid:5:toAttributes:attributesid:6:percent", "0.5"), InlineData("uid:5:toAttributes:attributesid:6:critInfo:1:value", "20")]
    [InlineData("uid:9:summonedObjects:baseCorpsID:3:hpParam", "0.5"), InlineData("atk", null), InlineData("uid:5:size", null)]
    public void Descriptions_can_show_any_number_that_levels_up(string entry, string? number)
    {
        var (skill, numbers) = (Copy(), new string[2]);
        // False means that the entry names no unit. An unknown field such as "size" still gives
        // true and leaves the number null, so callers have to check both.
        Assert.Equal(entry != "atk", catalogue.AnalysisString(skill, entry, numbers, 1));
        // The last argument is the slot to fill, and the other slot stays untouched. Amounts are
        // shown without their sign, so the offset of -4 reads "4".
        Assert.Equal((null, number), (numbers[0], numbers[1]));
        // Describing a skill must not level it up.
        Assert.Equal((100, 0), (skill._battleSkillInfoVec![0].Atk.v, skill._battleSkillInfoVec[0].AtkExtLv.v));
        catalogue.AnalysisString_Pas(catalogue.GetSequencePassiveSkillInfo(20)!, "rid:7:value", numbers, 0);
        Assert.Equal("3", numbers[0]);
    }

    [Theory]
    [InlineData(0f, 305, 15), InlineData(0f, 300, 0), InlineData(9999f, 0, 565), InlineData(1f, 100, 2)]
    [InlineData(0.5f, 0, 1), InlineData(2f, 0, 10), InlineData(-1f, 0, 0)]
    public void Number_of_hit_soldiers_is_estimated(float radius, int rect, int expected)
    {
        // Starts at -1, so that an expected 0 proves the method wrote its result.
        var count = -1;
        catalogue.CalculateNum(ref count, radius, rect, 100);
        Assert.Equal(expected, count);
    }

    [Fact]
    public void Preloaded_buff_effects_are_capped_by_the_number_of_corps()
    {
        catalogue.SetArmyCount(6, -3);
        // The enemy's count of -3 is raised to 1.
        Assert.Equal(1, catalogue.m_otherCount);
        catalogue.UpdateBuffResourcesInfoDic("glow", "Effect/glow", 10, 4, true, camp: 1, targetCamp: 1, maxOffsetCount: 0);
        // Ten are requested, but one call adds only 4. A second call would make 8 and stops at 6,
        // the number of own corps set above.
        Assert.Equal((4, 5), Needed());
        catalogue.UpdateBuffResourcesInfoDic("glow", "Effect/glow", 10, 4, true, camp: 1, targetCamp: 1, maxOffsetCount: 0);
        Assert.Equal((6, 11), Needed());
        // Plain effects are not held to the number of corps: 6 + 3 = 9. Passing false takes the
        // same amount away again.
        catalogue.UpdateResourcesInfo("glow", "Effect/glow", 10, 3, true, camp: 2);
        Assert.Equal(9, Needed().Count);
        catalogue.UpdateResourcesInfo("glow", "Effect/glow", 10, 3, false, camp: 2);
        Assert.Equal(6, Needed().Count);
        // The path "null" is accepted but registers nothing, so the effect from before remains the
        // only entry.
        Assert.True(catalogue.initAnimationEventsEffect("spark", "null", 1, 1) && catalogue.SkillsResNameDic.Count == 1);
        Assert.True(catalogue.DestroyBattleRes());
        Assert.Empty(catalogue.SkillsResNameDic);

        (int Count, int Most) Needed() =>
            (catalogue.SkillsResNameDic["Effect/glow"]._count, catalogue.SkillsResNameDic["Effect/glow"]._maxCount);
    }

    [Fact]
    public void Scripts_can_read_and_replace_summon_entries()
    {
        // Summon entries hold their numbers as text, so 4 is stored as "4". Setting works only for
        // a key the row already has, and reading a missing key gives 0. In the inherited text the
        // last of several equal keys wins, without the blanks around its value.
        scripts.DoString("""
            local skills = GameHost.BattleSkillsManager.Instance
            local row = { level = 3 }
            assert(skills:SetSkillInfo_Common_Int(row, "level", 4) and row.level == "4")
            assert(not skills:SetSkillInfo_Common_Int(row, "star", 1) and row.star == nil)
            assert(skills:GetSkillInfo_Common_Int(row, "level") == 4 and skills:GetSkillInfo_Common_Float(row, "star") == 0)
            local found, text = skills:ParseInheritfoStr("modeName:a&skill: 7 &modeName: b ", "modeName:", "")
            assert(found and text == "b")
            local _, id = skills:ParseInheritfo("modeName:a&skill: 7 &modeName: b ", "skill:", 0)
            assert(id == 7)
            function SkillMovieDataMgr.FunGetNameBySkillId(id) return { name = "技能" .. id } end
            skills:refreshSkillLanInfo()
            """);
        // The refresh asks the script for the names again and updates the catalogue, so copies
        // made afterwards have the new name.
        Assert.Equal("技能11000001", Copy()._name);
        int[] asked = [53002900, 51001900, 56001900, 51004900, 5300290];
        Assert.Equal([true, true, false, false, false], asked.Select(BattleSkillsManager.IsSoulHeartSkill));
    }

    /// <summary>
    /// Returns a new copy on each call, so a test can change one without affecting the next.
    /// Changes to the catalogue's record must be made before the call.
    /// </summary>
    private BattleSequenceSkillInfo Copy()
    {
        var copy = new BattleSequenceSkillInfo();
        Assert.True(catalogue.GetSequenceSkillInfo(11000001, copy));
        return copy;
    }
}
