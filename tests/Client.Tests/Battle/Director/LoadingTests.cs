using System.Numerics;
using Engine;
using GameHost;
using Xunit;

public sealed class LoadingTests
{
    private const string Duel = "{ own = { [2] = 101 }, enemy = { [2] = 101 } }";

    [Fact]
    public void A_step_that_waits_holds_up_only_those_that_need_it_and_the_last()
    {
        var (ran, isGroundThere) = ("", false);
        var plan = new LoadingPlan<char>();
        plan.Add(Step('a') with { AwaitsFlag = true }, Step('b') with { After = ['a'] }, Step('c') with { When = () => isGroundThere },
            Step('d'), Step('e'));

        Assert.Equal("d", RunAll());
        plan.Setter('a')();
        Assert.Equal("dab", RunAll());
        isGroundThere = true;
        plan.Setter('a')();
        Assert.Equal("dabce", RunAll());
        Assert.Empty(plan.Flags);

        LoadingStep<char> Step(char key) => new(key, () => ran += key);

        string RunAll()
        {
            while (plan.RunNext())
            {
            }
            return ran;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void The_scripts_are_asked_and_told_in_order_while_the_bar_fills(int memoryLevel)
    {
        using var battle = new TestBattle(null);
        Preferences.Set(DevicePerformance.MemoryLevel, memoryLevel);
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
            battle.Ask("table.concat(seen, ', ')"));
    }

    [Theory]
    [InlineData("GlobalFunc.GetCorpsOppData = function() end", Duel, "battleDataTable")]
    [InlineData("GlobalFunc.GetCorpsOppData = function() return { monsterId = 7 } end", Duel, "no group 7")]
    [InlineData("GlobalFunc.GetEmbattleData = function() error 'torn' end", Duel, "torn")]
    [InlineData("GlobalFunc.ShowBattleUi = function() error 'torn' end", Duel, "torn")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = {} }", "Side 2 has no troops")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { 101, strength = 0 } }", "Side 2 has no troops")]
    [InlineData("", "{ own = { 101 }, enemy = {}, buildings = { { buildingCamp = 2, modelpath = 'No' } } }", "Side 2 has no troops")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { [2] = 99999 } }", "no corps 99999")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { [2] = 101, strenght = 0.5 } }", ":4: an army has no \"strenght\"")]
    [InlineData("", "Like(Battle { own = { 101 }, enemy = { 101 } }, { strenght = 0.5 })", ":4: a battle has no \"strenght\"")]
    [InlineData("", "{ own = { [2] = 101 }, enemy = { [2] = 201 } }", "corps 201 could not be made")]
    public void A_battle_that_cannot_be_loaded_ends_at_home_with_a_message_and_the_next_one_can(string fault, string faulty, string logged)
    {
        using var battle = new TestBattle(null,
            tables: "for _, row in ipairs(SoldierRows) do if row.id == 2011 then row.path = 'No' end end");
        battle.ExpectsErrors = true;
        battle.Run($"""
            sound = {"{}"}
            for name, call in pairs(GlobalFunc) do sound[name] = call end
            {fault}
            Battle.Start({faulty}, function(result) told = result or "no result" end)
            """);

        battle.Await(() => battle.Ask("told") is not null);
        battle.AwaitHome();

        Assert.Equal("no result", battle.Ask("told"));
        Assert.StartsWith("This battle cannot be fought", Finger.Find("Notice")!.Text);
        Assert.Contains(battle.TakeErrors(), error => error.Contains(logged));
        battle.ExpectsErrors = false;
        battle.Run("for name, call in pairs(sound) do GlobalFunc[name] = call end");
        battle.Load(Duel);
        battle.Fight().Seconds(1);
    }

    [Fact]
    public void A_result_that_cannot_be_shown_leads_home()
    {
        using var battle = new TestBattle(Duel) { ExpectsErrors = true };
        battle.Run("GlobalFunc.ShowBattleUi = function() error 'torn' end");
        battle.Fight().Troops(Camp.Enemy).ForEach(troop => troop.SetDead());

        battle.AwaitHome();

        Assert.Contains(battle.TakeErrors(), error => error.Contains("torn"));
    }

    [Fact]
    public void A_battle_without_a_map_a_check_or_a_script_to_take_its_soldiers_still_comes_to_its_result()
    {
        using var battle = new TestBattle(null) { ExpectsErrors = true };
        battle.Run("HandleBattleData.setCheckSoldierPropertyData = nil");
        battle.Run("""
            local find = BaseMonsterFormationDataMgr.FuncGetById
            function BaseMonsterFormationDataMgr.FuncGetById(id) return setmetatable({ mapid = 777777 }, { __index = find(id) }) end
            """);
        battle.Load("{ own = { 101 }, enemy = { 101 }, seconds = 1 }");

        battle.Fight(seed: -5).StepUntil(() => Finger.Find("Result") is not null, seconds: 5f);

        var report = battle.Logic.m_BattlefieldReports;
        Assert.Equal(("", 1), (report.GetResultPwdStr(), report.GetStatisticalCasualties(Camps.Self)!.Count));
        Assert.Contains("has no map", Assert.Single(battle.TakeErrors()));
    }

    [Fact]
    public void A_loading_that_waits_in_vain_is_given_up()
    {
        using var battle = new TestBattle(Duel) { ExpectsErrors = true };
        BattleMapManager.Instance.DestroyClips(); // nothing to walk on will ever be ready
        battle.Run("Battle.Restart()");

        battle.Await(() => battle.Ask("Battle.Current") is null);
        battle.AwaitHome();

        Assert.Contains("EInitTroopOnWar", Assert.Single(battle.TakeErrors()));
    }

    [Theory]
    [InlineData("meadow", false)]
    [InlineData("ruins", true)]
    [InlineData("pass", true)]
    public void The_armies_find_each_other_on_every_field(string field, bool hasWalls)
    {
        using var battle = new TestBattle(
            $"{{ field = '{field}', own = {{ 101, 101, 101, 101 }}, enemy = {{ 101, 101, 101, 101, strength = 0.7 }} }}");
        var ground = Game.Current.Navigation;
        var lanes = new[] { -10f, 0f, 10f }.Select(z => ground.MeetsEdge(new Vector3(-30f, 0f, z), new Vector3(30f, 0f, z), -1));

        Assert.Equal(hasWalls, lanes.Contains(true));
        Assert.Contains(false, lanes);
        battle.Fight().StepUntil(() =>
        {
            if (Time.Steps % 25 == 0)
                Assert.All(battle.Soldiers(Camp.Self), soldier => Assert.True(ground.FindNearest(soldier.Position, 0.3f, -1, out _)));
            return battle.Logic.IsOverFight;
        });
        Assert.Equal((int)Camp.Self, battle.Logic.FightResult);
    }
}
