/*
 * Loads the shipped Lua tables through the same loaders as the game and checks that corps, skills
 * and texts fit together. The constructor runs the scripts, then each load action, then the
 * formation table, and the tests read the filled managers. Skills are copied out of the catalogue,
 * levelled up and compared with the amounts in their level-up texts or with the numbers in their
 * descriptions. Entries and Source take apart those texts and the skill ids. Some problems are
 * only logged, so two tests also demand a log without warnings.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using GameHost;
using Lua;
using ResManager;
using Xunit;

/// <summary>The tables that ship with the game, loaded as at start-up.</summary>
public sealed class SampleTablesTests : HeadlessGame
{
    private readonly LuaManager scripts;

    public SampleTablesTests()
    {
        GameFolders.Data = AppContext.BaseDirectory;
        // Searched first, so the tables beside the tests win over others of the same name. This
        // must happen before DoFile looks for the scripts.
        FileUtils.Instance.AddSearchPath(AppContext.BaseDirectory, front: true);
        scripts = Facade.AddManager<LuaManager>(ManagerName.Lua);
        scripts.DoFile("Prelude");
        // The loaders below read global Lua tables, so the scripts that define them have to run
        // first.
        scripts.DoFile("Tables/All");
        foreach (var load in BattleTableLoader.LoadActions())
            load();
        Assert.True(CFormation.Instance.initConfig("EmbattleConfig"));
    }

    [Fact]
    public void Every_corps_forms_a_troop_with_positions_and_skills()
    {
        var config = Facade.AddManager<ConfigManager>(ManagerName.Config);
        using var rows = scripts.GetLuaTable("CorpsRows")!;
        var corps = rows.Entries().Select(row => config.getBaseCorpsConfigId(Convert.ToInt32(row.Key))!).ToList();
        Assert.True(corps.Count >= 12);
        Assert.Equal(5, corps.Select(c => c._type).Distinct().Count());
        foreach (var kind in corps)
        {
            var troop = new UnitSquareInfo();
            BattleWarriorManager.Instance.ParseBaseCorpsInfo(kind, troop);
            CFormation.Instance.Embattle(troop._eid, Vector3.Zero, Quaternion.Identity);
            foreach (var slot in troop._units)
            {
                // The results of Embattle and Compute are not read, so a bad formation shows only
                // if they throw or log, which the check of the log at the end covers.
                CFormation.Instance.Compute(troop._eid, slot._stanceMarker, Vector3.Zero);
                var soldier = BattleWarriorManager.Instance.GetWarriorData(slot._modeid)!;
                Assert.True(soldier is { _hp: > 0, _speed: > 0f, _scale: > 0f, _baseAtkSpeed: > 0f, _scriptName: not null }, kind._name);
                // Every soldier needs an entry under 0 among its active skills and under 11 among
                // its passive ones.
                Assert.True(soldier._skillTreeDic!.ContainsKey(0) && soldier._passivitySkillTreeDic!.ContainsKey(11), kind._name);
            }
        }
        Assert.DoesNotContain(Logged, l => l.Level != LogLevel.Info);
    }

    [Fact]
    public void Missing_tables_stop_the_start()
    {
        // The constructor has loaded everything once, so the loaders run a second time here, now
        // without one table. The message must name that table.
        scripts.DoString("MoraleConfig = nil");
        var exception = Assert.Throws<InvalidDataException>(() => BattleTableLoader.LoadActions().ToList().ForEach(load => load()));
        Assert.Contains("MoraleConfig", exception.Message);
    }

    [Fact]
    public void Every_skill_levels_up_and_has_texts_in_both_languages()
    {
        var skills = BattleSkillsManager.Instance;
        foreach (var id in skills.BattleSequenceSkillInfoDic.Keys)
        {
            var copy = new BattleSequenceSkillInfo();
            skills.GetSequenceSkillInfo(id, copy);
            // A reference to a unit without a row leaves a record whose _uid is 0.
            Assert.All(copy._battleSkillInfoVec!, unit => Assert.NotEqual(0, unit._uid));
            // Entries cuts the amount off each level-up entry, so "uid:5:atk:3" becomes
            // "uid:5:atk". What remains is the path to a number, which AnalysisString must be able
            // to find in the skill.
            Assert.All(Entries(copy._levAnalysis, copy._intensifyLevAnalysis, copy._starLevAnalysis), entry =>
            {
                var number = new string[1];
                Assert.True(skills.AnalysisString(copy, entry, number, 0));
                Assert.NotNull(number[0]);
            });
            // No result is checked; levelling up with level, break level and star level must
            // simply neither throw nor log a warning.
            skills.UpdateSkillInfo(copy, 30, 3, 3);
        }
        scripts.DoString("""
            for id, texts in pairs(SkillTexts) do
              for _, language in ipairs { "zh_cn", "en" } do
                assert(texts.name[language] and texts.des[language], id)
              end
            end
            """);
        Assert.DoesNotContain(Logged, l => l.Level != LogLevel.Info);
    }

    [Fact]
    public void Skill_descriptions_show_the_numbers_that_level_up()
    {
        var skills = BattleSkillsManager.Instance;
        using var texts = scripts.GetLuaTable("SkillTexts")!;
        var shown = texts.Entries().Where(row => ((LuaTable)row.Value!)["showsLevel"] is true).Select(row => Convert.ToInt32(row.Key));
        var count = 0;
        // Level 1 shows the base value, level 2 the first gain and level 12 the sum of many, where
        // rounding differences would add up.
        foreach (var (id, level) in shown.SelectMany(id => new[] { (id, 1), (id, 2), (id, 12) }))
        {
            var number = new string[1];
            // An id that is not among the active skills is taken for a passive one, which has its
            // own record type and methods.
            if (skills.BattleSequenceSkillInfoDic.ContainsKey(id))
            {
                var copy = new BattleSequenceSkillInfo();
                skills.GetSequenceSkillInfo(id, copy);
                // The owner decides which argument carries the level. Skills starting with 8 grow
                // by the star level, those starting with 9 by the weapon's level, and the others
                // by the plain level.
                _ = Source(id) switch
                {
                    8 => skills.UpdateSkillInfoWeapon(copy, 0, 0, level),
                    9 => skills.UpdateSkillInfoWeapon(copy, level, 0, 0),
                    _ => skills.UpdateSkillInfo(copy, level, 0, 0),
                };
                // Only the first entry is compared. Star entries come after level entries, so they
                // count only where a skill has no level entry.
                skills.AnalysisString(copy, Entries(copy._levAnalysis, copy._starLevAnalysis).First(), number, 0);
            }
            else
            {
                var copy = new BattleSequenceSkillInfo_Pas();
                skills.GetSequencePassiveSkillInfo(id, copy);
                skills.UpdateSkillPasInfo(copy, level, 0, 0);
                skills.AnalysisString_Pas(copy, Entries(copy._levAnalysis).First(), number, 0);
            }
            // One number in the description has to match, directly or as a percentage: 0.125 from
            // the host fits "12.5" in the text. Numbers below 30 may be off by less than 0.11 and
            // larger ones by less than 1, which allows for rounding. The pattern ignores a minus
            // sign, as AnalysisString also gives amounts without one.
            scripts.DoString($"""
                local description = SkillMovieDataMgr.TextsAt({id}, {level}).des
                for number in description:gmatch "%d[%d.]*" do
                  -- Some are shares of 1 for the host.
                  local off = math.min(math.abs({number[0]} - number), math.abs({number[0]} * 100 - number))
                  if off < (tonumber(number) < 30 and 0.11 or 1) then return end
                end
                error("At level {level} {id} has {number[0]}, and says: " .. description)
                """);
            count++;
        }
        // Each skill counts three times, so this asks for more than 100 skills and keeps an empty
        // selection from passing.
        Assert.True(count > 300);
    }

    /// <summary>
    /// Compares each level with the next, up to level 30 for ids in CommandRows and level 12 for
    /// others. Texts without showsLevel are left out, as their loop ends at 0. Repeats are
    /// collected, so one failure lists them all.
    /// </summary>
    [Fact]
    public void Every_purchasable_level_improves_the_description() => scripts.DoString("""
        local same = {}
        for id, texts in pairs(SkillTexts) do
          for level = 1, texts.showsLevel and (CommandRows[id] and 29 or 11) or 0 do
            local des = SkillMovieDataMgr.TextsAt(id, level).des
            if des == SkillMovieDataMgr.TextsAt(id, level + 1).des then same[#same + 1] = level .. ": " .. des end
          end
        end
        assert(#same == 0, table.concat(same, "\n"))
        """);

    /// <summary>The attack can more than double, but no skill takes or restores more than a soldier's full health.</summary>
    [Fact]
    public void Health_percentages_of_weapons_stay_within_100_at_max_level() => scripts.DoString("""
        for id in pairs(CommandRows) do
          local des = SkillMovieDataMgr.TextsAt(id, 20).des
          for percent in (des:find "health" and des or ""):gmatch "([%d.]+)%%" do assert(tonumber(percent) <= 100, des) end
        end
        """);

    [Fact]
    public void Passive_skills_have_one_condition_and_readable_level_ups()
    {
        foreach (var skill in BattleSkillsManager.Instance.BattleSequenceSkillInfo_PasDic.Values)
        {
            // Assert.Single also rejects a skill with no condition or with several.
            Assert.Equal(0, Assert.Single(skill._passiveConditionsList!)._pcType);
            Assert.All(skill._passiveResultsList!, result => Assert.Equal((int)ScopeType.Single, result._scope));
            Assert.All(Entries(skill._levAnalysis, skill._intensifyLevAnalysis, skill._starLevAnalysis), entry =>
            {
                var number = new string[1];
                BattleSkillsManager.Instance.AnalysisString_Pas(skill, entry, number, 0);
                Assert.NotNull(number[0]);
            });
        }
    }

    [Fact]
    public void Rider_charges_deal_more_damage_per_level()
    {
        var charge = new BattleSequenceSkillInfo();
        Assert.True(BattleSkillsManager.Instance.GetSequenceSkillInfo(10304001, charge));
        BattleSkillsManager.Instance.UpdateSkillInfo(charge, 10, 0, 1);
        var start = Assert.Single(charge._battleSkillInfoVec!);
        // The charge itself has no attribute effect. Its damage hangs on the one attached unit, of
        // type UidExtType_End.
        Assert.Null(start._sattributeData);
        var contact = Assert.Single(start._uidExtData!);
        Assert.Equal((int)UidExtType.UidExtType_End, contact._uidExtType);
        // Damage is a negative percentage, so growth makes it smaller: at level 10, -70 - 30.375 =
        // -100.375.
        Assert.Equal(-70f - 3f * 10.125f, Assert.Single(contact._sattributeData!)._percent.v, 1e-3f);
    }

    [Fact]
    public void Heroes_and_weapons_register_skills_with_matching_ids()
    {
        var config = Facade.AddManager<ConfigManager>(ManagerName.Config);
        // Fills the config manager from the scripts, so it must run after that manager is added
        // and before its combos are read.
        scripts.DoString("BaseWeaponDataMgr.RegisterCombos() BaseHeroDataMgr.RegisterEnergyRules()");
        Assert.All(config.getBaseWeaponComboInfo().Values, combo =>
            Assert.Equal((9, 9, 8), (Source(combo.skill1), Source(combo.skill2), Source(combo.comboskill))));
        // Assert.All passes on an empty collection, so the combos must also be shown to exist.
        Assert.NotEmpty(config.getBaseWeaponComboInfo());
        Assert.Equal(7, Source(config.getBaseHeroSkillById(1)!.affectBattle));
        Assert.True(config.GetGodSkillsChargedData(mapID: 1).mEnergyMax > 0);
    }

    [Fact]
    public void Archer_damage_grows_with_level()
    {
        var skills = BattleSkillsManager.Instance;
        var rain = new BattleSequenceSkillInfo();
        Assert.True(skills.GetSequenceSkillInfo(10401001, rain));
        // Read before the level-up, which changes the percentage in place. The step is the text
        // after the last colon, the amount of the last level-up entry.
        var (first, step) = (Harm()._percent.v, float.Parse(rain._levAnalysis!.Split(':')[^1], CultureInfo.InvariantCulture));
        skills.UpdateSkillInfo(rain, 10, 0, 1);
        Assert.Equal((int)SAttribute.HP_With_ATK, Harm()._attributesid);
        Assert.True(first < 0f && step < 0f);
        // Level 10 counts as 10.125 steps rather than 9, since later levels add slightly more than
        // earlier ones.
        Assert.Equal(first + step * 10.125f, Harm()._percent.v, 1e-3f);

        SattributeData Harm() => Assert.Single(rain._battleSkillInfoVec![0]._sattributeData!);
    }

    /// <summary>The level-up entries of skills, without their amounts.</summary>
    private static IEnumerable<string> Entries(params string?[] texts) =>
        texts.OfType<string>().SelectMany(text => text.Split('&')).Select(entry => entry[..entry.LastIndexOf(':')]);

    /// <summary>The first digit of a skill's id shows what kind of owner it has.</summary>
    private static int Source(int skill)
    {
        // Passive skills are not in this dictionary, so their ids fail here. The division keeps
        // the first of eight digits: 10304001 gives 1.
        Assert.True(BattleSkillsManager.Instance.BattleSequenceSkillInfoDic.ContainsKey(skill));
        return skill / 10000000;
    }
}
