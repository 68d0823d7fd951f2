/*
 * Checks how the game reads its configuration: records that ConfigManager asks from Lua modules,
 * rows registered by scripts or C#, lists that BaseDutyCS derives from its fields, and database
 * rows read through SQLiteStaticReader. Script defines the Lua modules before the first query of a
 * test. A counter in Lua shows which queries reach the scripts and which are answered from the
 * cache.
 */
using Engine;
using GameHost;
using ResManager;
using SQLitePCL;
using Xunit;

public sealed class ConfigurationTests : DataTestGame
{
    private readonly ConfigManager config;

    public ConfigurationTests() => config = InstanceManager.Config;

    [Fact]
    public void Records_are_cached_and_missing_ones_queried_again()
    {
        Script("""
            asked = 0
            BaseCorpsDataMgr = { FunGetById = function(id)
              asked = asked + 1
              if id == 5 then return { id = 5, name = "长枪", soldier1 = "11", value1 = 3.0, super = 1 } end
            end }
            BaseConditionDataMgr = { GetBaseConditionForCS = function(id) asked = asked + 1 end }
            BaseLevelExpDataMgr = { FunGetNeedExp = function() asked = asked + 1 return 0 end }
            """);
        Assert.Null(config.getBaseCorpsConfigId(0));
        // Lua values are converted to the types of the fields: the text "11" and the number 3.0
        // become integers, and 1 becomes true.
        var corps = config.getBaseCorpsConfigId(5)!;
        Assert.Equal(("长枪", 11, 3, true), (corps._name, corps._soldier1, corps._value1, corps._issuper));
        Assert.Same(corps, config.getBaseCorpsConfigId(5));
        // One call in three queries: id 0 is answered without asking Lua, and the second query for
        // id 5 returns the cached object.
        Script("assert(asked == 1)");

        Assert.Null(config.GetBaseCondition(3));
        Assert.Null(config.GetBaseCondition(3));
        Assert.Equal(2, Logged.Count(l => l.Text.Contains("GetBaseCondition() BaseCondition.lua id=3Not Find! Ex")));
        Assert.Equal((0, 0), (config.getLevelUpExp(1, 5), config.getLevelUpExp(1, 5)));
        // A condition that was not found is asked for again, which adds two calls and two log
        // entries. A needed experience of 0 is a valid answer and is cached, which adds one: 1 + 2
        // + 1 = 4.
        Script("assert(asked == 4)");
    }

    [Fact]
    public void Invalid_rows_are_reported_and_skipped()
    {
        Script("""
            BaseOutfitDataMgr = { FunGetById = function(id) return { id = id, type = 1.5 } end }
            BaseMonsterFormationDataMgr = { FuncGetById = function(id) return { id = id, info1 = "1|2" } end }
            """);
        // The message must name the value and the field, so that the faulty row can be found: 1.5
        // is no integer, and "1|2" has too few parts for "info1". Both exceptions reach the
        // caller.
        Assert.Contains("value \"1.5\" for \"type\"", Assert.Throws<FormatException>(() => config.getBaseDataConfigByDefId(1)).Message);
        Assert.Contains("\"info1\"", Assert.Throws<FormatException>(() => config.GetCopyNPCGroupInfo(1)).Message);
    }

    /// <summary>
    /// The script registers two ambushes with id 3, first with radius 1 and then with radius 2. The
    /// second must be ignored and not replace the first.
    /// </summary>
    [Fact]
    public void The_first_registered_row_wins()
    {
        Script("""
            local config = GameHost.LuaHelper.GetConfigManager()
            for radius = 1, 2 do
              local ambush = GameHost.Ambush.New()
              ambush.ambush_id = 3
              local kid = GameHost.Ambush_Kid.New()
              kid.radius = radius
              ambush.Ambush_Kid_Dic:Add(1, kid)
              config:AddBattleAmbush(ambush)
            end
            """);
        Assert.Equal(1f, config.GetAmbushInfo(3)!.Ambush_Kid_Dic[1].radius);
        // Without a registered row, each query gets a new object, so changing one result does not
        // affect the next.
        Assert.NotSame(config.GetGodSkillsChargedData(12), config.GetGodSkillsChargedData(12));
        config.AddGodSkillsChargeData(new GodSkillsChargedData { mEnergyMax = 9 });
        Assert.Equal(9, config.GetGodSkillsChargedData(12).mEnergyMax);
    }

    [Fact]
    public void Duties_know_the_conditions_met_at_their_nodes()
    {
        Script("""
            BaseConditionDataMgr = { GetBaseConditionForCS = function(id)
              local condition = GameHost.BaseCondition.New()
              condition.id, condition.luaType, condition.param2 = id, id, 50 + id
              return condition
            end }
            """);
        // The Lua function gives each condition its id as luaType and 50 + id as param2, so the
        // three conditions have 54, 66 and 68. Trans must run first, since it fills the lists
        // checked below.
        var duty = new BaseDutyCS { condition2 = 4, condition3 = 16, condition5 = 18, nextDuty = "101,,102", State_Node_C = "0" };
        duty.Trans();
        Assert.Equal([4, 16, 18], duty.conditionList);
        // Condition 16 counts as a condition of the duty, but its 66 is not among the nodes.
        Assert.Equal([54, 68], duty.conditionNodeMap.Keys);
        // The empty part between the two commas is skipped, and a node list of "0" means none.
        Assert.Equal([101, 102], duty.nextDutyList);
        Assert.Empty(duty.stateNodeList);
    }

    [Fact]
    public void Scripts_can_read_database_rows()
    {
        GameFolders.Data = Directory.CreateTempSubdirectory().FullName;
        // SQLitePCL needs its provider before the first raw call.
        Batteries_V2.Init();
        raw.sqlite3_open(Path.Combine(GameFolders.Data, "items.db"), out var database);
        raw.sqlite3_exec(database, """
            create table items (name text, price int);
            insert into items values ('O''Brien', 5), ('axe', 7), (null, 9);
            """);
        database.Dispose();
        // Lets the reader find "items.db" by its bare name.
        FileUtils.Instance.AddSearchPath(GameFolders.Data, front: true);

        var reader = SQLiteStaticReader.Create("items.db");
        Assert.True(reader.OpenTable("items"));
        Assert.Equal(3, reader.GetTableRowCount());
        Assert.True(reader.ReadAtIndex("items", 0));
        // Indexes count from 0, but GetRow counts from 1. The values of the tuple are evaluated
        // from left to right, and each column call moves on to the next column.
        Assert.Equal((1, "O'Brien", 5), (reader.GetRow(), reader.NextTextColumn(), reader.NextIntColumn()));
        // After the last column the row is used up, and further calls give -1, 0 and an empty text
        // instead of an exception.
        Assert.Equal((-1, 0, ""), (reader.GetRow(), reader.NextIntColumn(), reader.NextTextColumn()));
        Assert.False(reader.ReadAtIndex("items", 3));
        // Both bounds are included: 0 to 1 gives two rows, and the third read fails.
        Assert.True(reader.PreReadAtIndex("items", 0, 1));
        Assert.Equal((true, true, false), (reader.ReadNextRow(), reader.ReadNextRow(), reader.ReadNextRow()));

        Assert.True(reader.ReadByKey("items", "name", "O'Brien"));
        // The whole text is compared as one value, quotes included, so it matches no name. A table
        // name with other statements in it gives false as well, and the table can still be read
        // afterwards.
        Assert.False(reader.ReadByKey("items", "name", "x' or '1'='1"));
        Assert.False(reader.ReadByKey("items; drop table items", "name", "axe"));
        // The same key is given twice. Asking for both prices at once would match nothing, but the
        // row with price 7 must be found.
        reader.AddComboKey("price", "1");
        reader.AddComboKey("price", "7");
        Assert.True(reader.ReadByComboKeyEnd("items") && reader.ReadNextRow());
        Assert.Equal(2, reader.GetRow());

        // Both readers share one query, and a pause closes it.
        var other = SQLiteStaticReader.Create("items.db");
        Assert.True(reader.PreReadAtIndex("items", 0, 9) && other.ReadAtIndex("items", 2));
        Assert.False(reader.ReadNextRow());
        SQLite.PauseAll();
        Assert.Equal(0, reader.GetTableRowCount());
        SQLite.ResumAll();
        Assert.True(other.ReadAtIndex("items", 2));
        Assert.Equal((3, ""), (other.GetRow(), other.NextTextColumn()));

        // The database has to be closed before its folder is deleted, as Windows refuses to delete
        // open files.
        SQLite.CloseAll();
        Assert.False(reader.ReadAtIndex("items", 0));
        Directory.Delete(GameFolders.Data, recursive: true);
    }
}
