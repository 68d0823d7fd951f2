/*
 * Checks how the game turns Lua tables and corps records into formation slots, soldier data and
 * troop units, without running a battle. The constructor adds a Lua manager, through which the
 * tests define their tables. LoadFormations and LoadSoldiers then let the singletons CFormation
 * and BattleWarriorManager read them, which has to happen before a test looks anything up. A troop
 * is made in two stages: ParseBaseCorpsInfo creates the units, and another Parse method then fills
 * in their health and attack.
 */
using System.Numerics;
using GameHost;
using Xunit;

public sealed class TroopTests : HeadlessGame
{
    private readonly LuaManager scripts;

    /// <summary>
    /// xUnit creates the class anew for each test, so this runs before the test's first script.
    /// </summary>
    public TroopTests() => scripts = Facade.AddManager<LuaManager>(ManagerName.Lua);

    [Fact]
    public void Formations_are_centered_and_assign_groups_to_their_slots()
    {
        LoadFormations();
        var formation = CFormation.Instance;
        var anchor = new Vector3(100f, 0f, 50f);
        formation.Embattle(1, anchor, Quaternion.Identity);
        Assert.Equal(anchor + new Vector3(-6f, 0f, -6f), formation.Compute(1, 1, anchor));
        // Compute hands out the next slot of the group at each call. The call above took the first
        // corner, these 23 move on, and the 25th call gets the opposite corner.
        for (var i = 1; i < 24; i++)
            formation.Compute(1, 1, anchor);
        Assert.Equal(anchor + new Vector3(6f, 0f, 6f), formation.Compute(1, 1, anchor));

        formation.Embattle(2, anchor, Quaternion.CreateFromYawPitchRoll(MathF.PI / 2f, 0f, 0f));
        // The list 1, 1, 2, 2 gives group 1 two slots, so its third request falls back to the
        // anchor and logs a message. ToArray makes the four calls run once and in this order. The
        // quarter turn maps an offset (x, z) to (z, -x): (-3.625, -3.625) becomes (-3.625, 3.625),
        // hence 96.375 and 53.625.
        var seats = new[] { 1, 1, 2, 1 }.Select(group => formation.Compute(2, group, anchor)).ToArray();
        Assert.Equal(new Vector3(96.375f, 0f, 53.625f), Round(seats[0]));
        Assert.Equal(new Vector3(96.375f, 0f, 46.375f), Round(seats[1]));
        Assert.Equal(new Vector3(103.625f, 0f, 53.625f), Round(seats[2]));
        Assert.Equal(anchor, seats[3]);
        Assert.Contains(Logged, l => l.Text.Contains("no slot left"));
    }

    // The captain is the second of nine soldiers and stands at (10, 10).
    [Theory]
    [InlineData(CFormationType.Line, 3, 10f, 14f), InlineData(CFormationType.Square, 5, 12f, 12f),
        InlineData(CFormationType.Rank, 5, 8f, 12f)]
    [InlineData(CFormationType.Circle, 1, 10f, 10f), InlineData(CFormationType.Surround, 1, 10f, 10f)]
    [InlineData(CFormationType.Surround, 0, 12f, 10f), InlineData(CFormationType.Surround, 3, 10f, 8f)]
    public void Soldiers_form_shapes_around_their_captain(CFormationType shape, int soldier, float x, float z)
    {
        // The spacing is 2 and the captain has index 1. In the line, soldier 3 is two places
        // further, so z = 10 + 2 * 2 = 14. In a square with three columns, soldier 5 is one column
        // and one row further, which gives (12, 12).
        var position = CFormation.Instance.Compute_0(soldier, 9, 2f, shape, 1, new Vector3(10f, 0f, 10f));
        Assert.Equal(new Vector3(x, 0f, z), Round(position));
    }

    [Fact]
    public void Invalid_and_duplicate_formations_are_skipped()
    {
        LoadFormations();
        var formation = CFormation.Instance;
        // The first row with id 1 wins; its duplicate would have given 1, 1 and 1.
        Assert.Equal((25, 5, 2f), (formation.GetEmbattleMaxCount(1), formation.GetEmbattleRow(1), formation.GetEmbattleSpace(1)));
        // Formation 3 declares four slots but lists a group for only one, so it is dropped and
        // answers 0, just like the unknown id 77.
        Assert.Equal((0, 0), (formation.GetEmbattleMaxCount(3), formation.GetEmbattleMaxCount(77)));
        Assert.Contains(Logged, l => l.Text == "---same Embattle id-------------");
        Assert.Contains(Logged, l => l.Text.Contains("skipped the row"));
        // Loading again reports success but leaves the formations as they are, so 77 stays unknown
        // although the new table contains it.
        scripts.DoString("EmbattleConfig = { { eid = 77, count = 1, maxCount = 1, row = 1, col = 1, space = 1, 1 } }");
        Assert.True(formation.initConfig("EmbattleConfig"));
        Assert.Equal(0, formation.GetEmbattleMaxCount(77));
    }

    [Fact]
    public void Soldier_skills_are_split_into_active_and_passive()
    {
        LoadSoldiers();
        var soldier = BattleWarriorManager.Instance.GetWarriorData(101)!;
        Assert.Equal((500, 500, 500, 4.5f), (soldier._hp, soldier._maxHp, soldier._baseHp, soldier._speed));
        Assert.Equal(12, soldier._skillList!.Count);
        // Skill 404 is in neither skill table and therefore ends up in neither dictionary.
        Assert.Equal(new Dictionary<int, int> { [0] = 11 }, soldier._skillTreeDic);
        Assert.Equal(new Dictionary<int, int> { [2] = 20 }, soldier._passivitySkillTreeDic);
        // A soldier without skills has null here, not an empty dictionary.
        Assert.Null(BattleWarriorManager.Instance.GetWarriorData(102)!._skillTreeDic);
        // Three rows drop out: the second 101, the one without an id, and 103, whose hp is not a
        // number.
        Assert.Equal([101, 102, 20035], BattleWarriorManager.Instance.WarriorDataDic.Keys);
    }

    [Fact]
    public void Corps_slots_are_created_group_by_group()
    {
        var square = new UnitSquareInfo();
        var corps = Corps((101, 3));
        corps._soldier3 = 102;
        corps._value3 = 2;
        corps._summonSoldier = 101;
        corps._summonSoldierNum = 1;
        BattleWarriorManager.Instance.ParseBaseCorpsInfo(corps, square);
        // Units carry the number of their group. Group 2 is empty and adds none; the summoned
        // soldier comes last, with marker 99 and the summon flag. Together they are 3 + 2 + 1 = 6.
        Assert.Equal([1, 1, 1, 3, 3, 99], square._units.Select(u => u._stanceMarker));
        Assert.Equal([0, 0, 0, 0, 0, 1], square._units.Select(u => u._summon));
        Assert.Equal((6, 4), (square._footmanCount, square._units[0]._numbering));
    }

    [Fact]
    public void Summoned_troops_use_the_factors_of_their_corps()
    {
        LoadSoldiers();
        var square = Troop((102, 1));
        var corps = new CorpsData { baseMonsterFormationData = new BaseMonsterFormationData { hpParam = 1.5f, atkParam = 0.5f } };
        BattleWarriorManager.Instance.ParseUnitInfo(square, BattleWarriorManager.Instance.GetWarriorData(102)!, corps);
        // Fractions are cut off: 101 * 1.5 = 151.5 becomes 151, and 7 * 0.5 = 3.5 becomes 3.
        Assert.Equal((151, 151, 3, 0), (square._units[0]._hp, square._units[0]._maxHp, square._units[0]._atk, square._units[0]._def));
        // The factors may only change the unit. If they changed the shared soldier data, the next
        // troop would be scaled twice.
        Assert.Equal(101, BattleWarriorManager.Instance.GetWarriorData(102)!._hp);
    }

    [Fact]
    public void Wounds_persist_and_dead_soldiers_stay_out()
    {
        LoadSoldiers();
        scripts.DoString("""
            GlobalFunc = {
              GetGuildCorpsInfo = function(place)
                return place == 1 and { soldierIdStr = "101#101#102", serverIdStr = "7#8#9",
                  remainHpStr = "0#80#2147483647", totalHpStr = "100#100#100" } or nil
              end,
              GetMagicBattleHp = function() return { baseIdStr = "101", idStr = "7", hpStr = "0", totalHpStr = "100" } end,
            }
            """);
        var soldiers = BattleWarriorManager.Instance;
        var square = Troop((101, 3), (102, 1));
        var corps = new CorpsData { baseMonsterFormationData = new BaseMonsterFormationData() };
        corps.baseMonsterFormationData.Normalize();
        Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);
        Assert.True(soldiers.ParseGuildBossUnitInfo(square, 2, 0, corps, 0));
        // Saved entries are matched by soldier id, not by position: the third entry, a 102, goes
        // to the fourth unit. A soldier with no health left gets model 0. The third 101 finds no
        // entry and keeps its full 500, with server id 0. Saved health is used as it is, even
        // above the saved total of 100.
        Assert.Equal([(0, 7, 0), (101, 8, 80), (101, 0, 500), (102, 9, int.MaxValue)],
            square._units.Select(u => (u._modeid, u._serverId, u._hp)));
        // The script only knows place 1, so there is nothing saved for this troop and the result
        // is false.
        square._placeID = 2;
        Assert.False(soldiers.ParseGuildBossUnitInfo(square, 2, 0, corps, 0));

        square = Troop((101, 2), (20035, 1));
        soldiers.ParseMagicBattleUnitInfo(square, 2, 0, corps, 0);
        // The single entry removes one 101 and the other stays. Soldier 20035 is out too, although
        // no entry names it.
        Assert.Equal([0, 101, 0], square._units.Select(u => u._modeid));
    }

    [Fact]
    public void Models_are_counted_for_each_side()
    {
        LoadSoldiers();
        var soldiers = BattleWarriorManager.Instance;
        var corps = Corps((101, 5), (102, 2));
        soldiers.WarriorName_Load(corps, true, 2);
        soldiers.WarriorName_Load(corps, true, 2);
        soldiers.WarriorName_Load(corps, true, 1);
        // With 2 as the last argument, the five archers add to both the count and the maximum.
        // With 1 they add nothing to the count and 3 to the maximum: 5 + 5 + 0 = 10 and 5 + 5 + 3
        // = 13. The dictionary of all sides counts all five each time.
        Assert.Equal((10, 13), (soldiers.WarriorNameDic["archer"]._count, soldiers.WarriorNameDic["archer"]._maxCount));
        Assert.Equal(15, soldiers.AllWarriorNameDic["archer"]._count);
        soldiers.WarriorName_Load(corps, false, 1);
        Assert.Equal((0, 3), (soldiers.SelfWarriorNameDic["archer"]._count, soldiers.SelfWarriorNameDic["archer"]._maxCount));
        soldiers.WarriorName_Clean();
        Assert.Empty(soldiers.AllWarriorNameDic);
    }

    /// <summary>
    /// Turning a position leaves small float errors, which would break an exact comparison.
    /// </summary>
    private static Vector3 Round(Vector3 position) =>
        new(MathF.Round(position.X, 3), MathF.Round(position.Y, 3), MathF.Round(position.Z, 3));

    /// <summary>
    /// Leaving out the second group gives it model 0 and count 0, which adds no units.
    /// </summary>
    private static BaseCorpsInfo Corps((int Model, int Count) first, (int Model, int Count) second = default) => new()
    {
        _type = 4,
        _soldier1 = first.Model,
        _value1 = first.Count,
        _soldier2 = second.Model,
        _value2 = second.Count,
    };

    private static UnitSquareInfo Troop((int Model, int Count) first, (int Model, int Count) second = default)
    {
        var square = new UnitSquareInfo();
        BattleWarriorManager.Instance.ParseBaseCorpsInfo(Corps(first, second), square);
        return square;
    }

    /// <summary>
    /// Includes two bad rows on purpose, a second id 1 and an id 3 with too few groups; loading
    /// still has to report success.
    /// </summary>
    private void LoadFormations()
    {
        scripts.DoString("""
            local square = { eid = 1, count = 25, maxCount = 25, row = 5, col = 5, space = 2 }
            for i = 1, 25 do square[i] = 1 end
            EmbattleConfig = {
              square,
              { eid = 2, count = 4, maxCount = 4, row = 2, col = 2, space = 1, 1, 1, 2, 2 },
              { eid = 1, count = 1, maxCount = 1, row = 1, col = 1, space = 1, 1 },
              { eid = 3, count = 4, maxCount = 4, row = 2, col = 2, space = 1, 1 },
            }
            """);
        Assert.True(CFormation.Instance.initConfig("EmbattleConfig"));
    }

    private void LoadSoldiers()
    {
        scripts.DoString("""
            SkillMovieDataMgr = { FunGetNameBySkillId = function(id) return { name = "" } end }
            Skills = { { sid = 11, utype = 1 } }
            Passives = { { psid = 20, utype = 2 } }
            local rows = {
              { id = 101, modeName = "archer", path = "a", hp = 500, atk = 20, speed = 4.5, skill = 11, skill2 = 20, skill3 = 404 },
              { id = 102, modeName = "guard", hp = 101, atk = 7 },
              { id = 101, hp = 1 }, { hp = 1 }, { id = 103, hp = "many" },
              { id = 20035, hp = 10 },
            }
            BaseSoldierDataMgr = { FungetLength = function() return { lenght = #rows } end, FunGetByIndex = function(i) return rows[i] end }
            """);
        // Soldier rows hold only skill ids, so the skill tables are read first to tell active from
        // passive ones.
        BattleSkillsManager.Instance.initSequenceSkills("Skills");
        BattleSkillsManager.Instance.initSequencePassiveSkills("Passives");
        Assert.True(BattleWarriorManager.Instance.InitConfigs());
    }
}
