/*
 * Tests how a battle loads, and how it gets back to the home screen when loading or the result
 * screen fails. The first test drives BattleLoadingStepRunner alone, with steps that only record
 * their key. The others load whole battles through TestBattle, often after replacing Lua functions
 * or data, and then check the order of script calls, the logged errors and the return home. The
 * last one fights on several fields and checks the navigation mesh beneath the soldiers.
 */
using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class LoadingTests
{
    private const string Duel = "{ own = { [2] = 101 }, enemy = { [2] = 101 } }";

    /// <summary>
    /// At first only 'd' can run: 'a' waits for its flag, 'b' for 'a', 'c' for its condition, and
    /// 'e' for all others because it was added last. The flag releases 'a' and 'b', and the
    /// condition then releases 'c' and 'e'.
    /// </summary>
    [Fact]
    public void Waiting_load_steps_block_only_their_dependents_and_the_last_step()
    {
        var (ran, isGroundThere) = ("", false);
        var runner = new BattleLoadingStepRunner<char>();
        runner.Add(
            Step('a') with { AwaitsFlag = true }, Step('b') with { Prerequisites = ['a'] },
            Step('c') with { Condition = () => isGroundThere }, Step('d'), Step('e'));

        Assert.Equal("d", RunAll());
        runner.FlagSetter('a')();
        Assert.Equal("dab", RunAll());
        isGroundThere = true;
        // Setting the flag again after 'a' has run must neither repeat the step nor leave a flag
        // behind.
        runner.FlagSetter('a')();
        Assert.Equal("dabce", RunAll());
        Assert.Empty(runner.Flags);

        BattleLoadingStep<char> Step(char key) => new(key, () => ran += key);

        // Runs steps until none is ready, and returns the keys of all steps run so far, not just
        // those of this call.
        string RunAll()
        {
            while (runner.RunNext())
            {
            }
            return ran;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void Battle_loading_calls_scripts_in_order_and_fills_the_bar(int memoryLevel)
    {
        using var battle = new TestBattle(null);
        Preferences.Set(DevicePerformance.MemoryLevel, memoryLevel);
        // Each watched function is wrapped before loading starts. The wrapper notes the name and
        // the progress at the moment of the call, then passes arguments and results through, so
        // loading itself is unchanged.
        battle.Run("""
            seen = {}
            local function watch(module, name)
              local call = module[name]
              module[name] = function(...)
                seen[#seen + 1] = string.format("%s %.0f", name, GameHost.LuaHelper.GetLevelManager().toPercent)
                return call(...)
              end
            end
            for _, name in ipairs { "GetCorpsOppData", "GetEmbattleData", "LoadingBattleUi", "ShowBattleUi" } do watch(GlobalFunc, name) end
            watch(SceneManager, "EndLoadingHandler")
            """);

        battle.Load(Duel);
        battle.Steps(20);

        Assert.NotEqual(0, Camera.Main!.LayerMask);
        Assert.Equal("GetCorpsOppData 0, GetEmbattleData 4, LoadingBattleUi 92, ShowBattleUi 100, EndLoadingHandler 100",
            battle.Evaluate("table.concat(seen, ', ')"));
    }

    /// <summary>
    /// Each row gives a script fault, a battle description and a part of the error that must be
    /// logged. After the failure the functions are restored, and a sound battle must load and run
    /// without errors.
    /// </summary>
    [Theory]
    [InlineData("GlobalFunc.GetCorpsOppData = function() end", Duel, "battleDataTable")]
    [InlineData("GlobalFunc.GetCorpsOppData = function() return { monsterId = 7 } end", Duel, "group 7 does not exist")]
    [InlineData("GlobalFunc.GetEmbattleData = function() error 'damaged' end", Duel, "damaged")]
    [InlineData("GlobalFunc.ShowBattleUi = function() error 'damaged' end", Duel, "damaged")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = {} }", "Side 2 has no soldiers")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { 101, strength = 0 } }", "Side 2 has no soldiers")]
    [InlineData("", "{ own = { 101 }, enemy = {}, buildings = { { buildingCamp = 2, modelpath = 'No' } } }", "Side 2 has no soldiers")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { [2] = 99999 } }", "no corps 99999")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { [2] = 101, strenght = 0.5 } }", ":4: an army has no \"strenght\"")]
    [InlineData("", "CopyWith(Battle { own = { 101 }, enemy = { 101 } }, { strenght = 0.5 })", ":4: a battle has no \"strenght\"")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { [2] = 201 } }", "corps 201 could not be created")]
    public void Failed_battle_loads_return_home_with_a_message_and_allow_the_next(string fault, string faulty, string logged)
    {
        // Breaks the path of soldier 2011 only, which matters for the row with corps 201; the
        // other rows do not use that corps.
        using var battle = new TestBattle(null,
            tables: "for _, row in ipairs(SoldierRows) do if row.id == 2011 then row.path = 'No' end end");
        battle.ExpectsErrors = true;
        // The hole {"{}"} writes an empty Lua table, since bare braces would start an
        // interpolation. The functions are saved before the fault replaces any. Battle.Start is on
        // the fourth line of the script, which is why some rows expect ":4:"; the third line
        // remains even when the fault is empty.
        battle.Run($"""
            sound = {"{}"}
            for name, call in pairs(GlobalFunc) do sound[name] = call end
            {fault}
            Battle.Start({faulty}, function(result) reported = result or "no result" end)
            """);

        battle.Await(() => battle.Evaluate("reported") is not null);
        battle.AwaitHome();

        Assert.Equal("no result", battle.Evaluate("reported"));
        Assert.StartsWith("This battle cannot be fought", TestPlayerInput.Find("Notice")!.Text);
        Assert.Contains(battle.TakeErrors(), error => error.Contains(logged));
        battle.ExpectsErrors = false;
        battle.Run("for name, call in pairs(sound) do GlobalFunc[name] = call end");
        battle.Load(Duel);
        battle.Fight().Seconds(1);
    }

    [Fact]
    public void Result_screen_errors_return_home()
    {
        using var battle = new TestBattle(Duel) { ExpectsErrors = true };
        // Replaced only after the constructor has loaded the battle, so the error comes from a
        // call made once the enemy is beaten.
        battle.Run("GlobalFunc.ShowBattleUi = function() error 'damaged' end");
        battle.Fight().Troops(Camp.Enemy).ForEach(troop => troop.SetDead());

        battle.AwaitHome();

        Assert.Contains(battle.TakeErrors(), error => error.Contains("damaged"));
    }

    [Fact]
    public void Battles_with_missing_optional_parts_still_reach_the_result()
    {
        using var battle = new TestBattle(null) { ExpectsErrors = true };
        // Removes an optional script function and names a map that does not exist. The metatable
        // passes all other fields of the formation through, so only the terrain is missing and
        // exactly one error is expected.
        battle.Run("HandleBattleData.setCheckSoldierPropertyData = nil");
        battle.Run("""
            local find = BaseMonsterFormationDataMgr.FuncGetById
            function BaseMonsterFormationDataMgr.FuncGetById(id) return setmetatable({ mapid = 777777 }, { __index = find(id) }) end
            """);
        battle.Load("{ own = { 101 }, enemy = { 101 }, seconds = 1 }");

        // The negative seed must work as well as any other.
        battle.Fight(seed: -5).StepUntil(() => TestPlayerInput.Find("Result") is not null, seconds: 5f);

        var report = battle.Logic.m_BattlefieldReports;
        Assert.Equal(("", 1), (report.GetResultPwdStr(), report.GetStatisticalCasualties(CampIds.Self)!.Count));
        Assert.Contains("has no terrain", Assert.Single(battle.TakeErrors()));
    }

    [Fact]
    public void Battle_loading_times_out()
    {
        using var battle = new TestBattle(Duel) { ExpectsErrors = true };
        BattleMapManager.Instance.DestroyClips(); // the navigation mesh never becomes ready
        battle.Run("Battle.Restart()");

        battle.Await(() => battle.Evaluate("Battle.Current") is null);
        battle.AwaitHome();

        Assert.Contains("EInitTroopOnWar", Assert.Single(battle.TakeErrors()));
    }

    [Theory]
    [InlineData("meadow", false)]
    [InlineData("ruins", true)]
    [InlineData("pass", true)]
    public void Armies_reach_each_other_on_every_field(string field, bool hasWalls)
    {
        using var battle = new TestBattle(
            $"{{ field = '{field}', own = {{ 101, 101, 101, 101 }}, enemy = {{ 101, 101, 101, 101, strength = 0.7 }} }}");
        var ground = Game.Current.Navigation;
        // Tests three straight lines between the armies. A field with walls must block at least
        // one of them, and every field must leave at least one open.
        var lanes = new[] { -10f, 0f, 10f }.Select(z => ground.HitsEdge(new Vector3(-30f, 0f, z), new Vector3(30f, 0f, z), -1));

        Assert.Equal(hasWalls, lanes.Contains(true));
        Assert.Contains(false, lanes);
        battle.Fight().StepUntil(() =>
        {
            // Looks at the soldiers only in every 25th step; each must be within 0.3 of the
            // navigation mesh.
            if (Time.Steps % 25 == 0)
                Assert.All(battle.Soldiers(Camp.Self), soldier => Assert.True(ground.FindNearest(soldier.Position, 0.3f, -1, out _)));
            return battle.Logic.IsOverFight;
        });
        Assert.Equal((int)Camp.Self, battle.Logic.FightResult);
    }
}
