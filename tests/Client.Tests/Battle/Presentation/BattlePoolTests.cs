/*
 * Checks the pools of BattlePrefabManager, from which battles take effects and soldier models.
 * Each test starts from its own TestBattle, since xUnit builds a new instance of the class per
 * test and disposes it afterwards, while Pools looks up the manager singleton at each access. The
 * tests create or preload pools under a name, take and return instances or let a whole fight do
 * so, and then compare pool sizes and object identity. The last two cover the steps before that:
 * counting how many instances an army needs, and filling the pools in coroutines that the director
 * runs over several frames.
 */
using Engine;
using GameHost;
using Xunit;

public sealed class BattlePoolTests : IDisposable
{
    private const int Militia = 101, Mages = 501;

    private readonly TestBattle battle = new(own: [Militia, Mages], enemy: [Militia]);

    private static BattlePrefabManager Pools => BattlePrefabManager.Instance;

    /// <summary>
    /// The enemy army consists of Militia alone and the own army has them too, so this name belongs
    /// to both camps. It is looked up among the living battle's soldiers at each access, which is
    /// why tests copy it before a fight.
    /// </summary>
    private string Model => battle.Soldiers(Camp.Enemy)[0].m_modeName;

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Released_instances_are_reused_once_and_fully_reset()
    {
        RoundTrip("Spark", Pools.GetBattlePoolObjectToOutScreen, Pools.ReturnBattleObjectToOutScreen);
        RoundTrip("FireHit", Pools.GetMomentAnimatorToOutScreen, Pools.ReturnMomentAnimatorToOutScreen);
        RoundTrip("Burning", Pools.GetStateBuffEffectToOutScreen, Pools.ReturnStateBuffEffectToOutScreen);
        RoundTrip("FireBurst", Pools.GetModeEffectToOutScreen, Pools.ReturnModeEffectToOutScreen);
        RoundTrip("Dust", n => Pools.GetActionEventsEffectToOutScreen(n), (n, e) => Pools.ReturnActionEventsEffectToOutScreen(n, e));

        static void RoundTrip<T>(string name, Func<string, T?> take, Action<string, T> giveBack) where T : Component
        {
            Pools.PreloadAllBattleABRes(null, ELOADINGTYPE.ELoadingTypeCount);
            Pools.CreateBattleObjPool(name, $"Animation/effect/{name}", 1, 9);
            // The pool was created with 1 instance and a maximum of 9, so the second take already
            // goes beyond the initial stock.
            var (first, destroyed) = (take(name)!, take(name)!);
            giveBack(name, first);
            // The second return must not count, or two later takes would both yield this instance;
            // the NotSame check below would catch that.
            giveBack(name, first);
            giveBack(name, destroyed);
            // A returned instance waits disabled, on layer 13 and 100 units below the ground. The
            // last check of this method expects layer 0 and an enabled component after the next
            // take.
            Assert.Equal((false, 13, -100f), (first.Enabled, first.Owner.Layer, first.Owner.Position.Y));
            // This instance is destroyed while it lies in the pool, so the next take has to pass
            // over it and yield the other one.
            Game.Current.Objects.Destroy(destroyed.Owner);
            Assert.Same(first, take(name));

            var neverReturned = take(name)!;
            Assert.NotSame(first, neverReturned);
            giveBack(name, first);
            // Instances that are still out at this point are destroyed, whereas returned ones stay
            // available.
            Pools.ReturnCacheObjectToPool();
            Assert.False(neverReturned.Exists());
            Assert.Same(first, take(name));
            Assert.Equal((true, 0), (first.Enabled, first.Owner.Layer));
        }
    }

    [Fact]
    public void Soldier_pools_are_separated_by_camp()
    {
        var own = battle.Soldiers(Camp.Self).FindAll(soldier => soldier.m_modeName == Model);
        // Both soldiers are from the own army, but a support unit goes to the enemy's pool of the
        // same model. The names with and without "(Clone)" must lead to the same pools.
        own[1].m_AttributeManager.SetSupportUnit(true);
        Pools.ReturnUnitToOutScreen($"{Model}(Clone)", own[0]);
        Pools.ReturnUnitToOutScreen(Model, own[1]);
        Assert.False(own[0].Enabled || own[0].Owner.Get<Animator>()!.Enabled);
        Assert.Same(own[1].Owner, Pools.GetUnitToOutScreen(Model, (int)Camp.Enemy));
        Assert.Same(own[0].Owner, Pools.GetUnitToOutScreen(Model, (int)Camp.Self));
        Assert.True(own[0].Enabled && own[0].Owner.Get<Animator>()!.Enabled);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    public void Devices_with_enough_memory_keep_one_model_per_soldier(int memory, int kept)
    {
        Preferences.Set(DevicePerformance.MemoryLevel, memory);
        var model = Model;
        battle.Fight().FightToEnd();
        battle.Seconds(4f);
        // Pool names for soldiers are the model name plus the camp, here "Self". Size and current
        // size must agree, so no instance is still out.
        Assert.Equal((kept, kept), (Pools.GetPoolSize(model + "Self"), Pools.GetPoolCurSize(model + "Self")));
        // A pooled model has lost its CUnit component. If the pool yields nothing, the
        // null-conditional call lets the check pass as well.
        Assert.Null(Pools.GetUnitToOutScreen(model, (int)Camp.Self)?.Get<CUnit>());
    }

    [Fact]
    public void Reused_pools_grow_for_larger_armies()
    {
        Preferences.Set(DevicePerformance.MemoryLevel, 5);
        battle.Fight().FightToEnd();
        battle.Seconds(4f);
        battle.Leave();
        battle.Load($"{{ own = {{ {TestBattle.Army([.. Enumerable.Repeat(Militia, 12)])} }}, enemy = {{ {Militia} }} }}");
        // Twelve troops of 25 make 300 soldiers, whereas the first battle had a single own Militia
        // troop to leave models behind.
        Assert.Equal(12 * 25, battle.Soldiers(Camp.Self).Count);
    }

    /// <summary>
    /// Camp 0 clears everything. Camp 1 clears "own", "relief" and "trap", camp 2 clears "enemys"
    /// and "trap". "shared" survives both, because the records of the other camp still need it.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "shared enemys common weapon")]
    [InlineData(2, "shared own relief common weapon")]
    public void Changing_one_camp_clears_only_its_pools(int camp, string left)
    {
        (string Name, Dictionary<string, BattlePrefabResInfo> Records)[] needs =
        [
            ("shared", Pools.SelfSkillsPrefabResInfoDic), ("shared", Pools.EnemySkillsPrefabResInfoDic),
            ("own", Pools.SelfSkillsPrefabResInfoDic), ("enemys", Pools.EnemySkillsPrefabResInfoDic),
            ("relief", Pools.CorpsDataExtResInfoDic), ("common", Pools.BattleCommonRes),
            ("weapon", Pools.WeaponSkillsPrefabResInfoDic), ("trap", Pools.BattleExtRes),
        ];
        foreach (var (name, records) in needs)
        {
            records[name] = new BattlePrefabResInfo { _modeName = name };
            Pools.CreateBattleObjPool(name, "Animation/effect/Dust", 3, 9);
        }
        Pools.ClearBattlePreaLoadResDic(camp);
        Assert.Equal(left, string.Join(' ', needs.Select(need => need.Name).Distinct().Where(name => Pools.GetPoolSize(name) > 0)));
        Assert.Equal(camp != 0, Pools.BattleCommonRes.ContainsKey("common"));
    }

    /// <summary>
    /// The next wave needs 30 instances: a pool of 40 stays as it is, and one of 20 grows to 30.
    /// </summary>
    [Theory]
    [InlineData(40, 40)]
    [InlineData(20, 30)]
    public void Next_waves_enlarge_only_pools_that_are_too_small(int size, int then)
    {
        const string Path = "Animation/effect/Dust";
        Pools.CreateBattleObjPool("nextSelf", Path, size, 99);
        Pools.NextUnitResInfoDic["next"] = new BattlePrefabResInfo { _modeName = "next", _modePath = Path, _count = 30, _maxCount = 129 };
        Pools.NextSkillsResInfoDic["linked"] = new BattlePrefabResInfo { _modeName = "linked", _modePath = Path, _count = 5 };
        Pools.CreateNextMonsterPrefabToObjPool((int)Camp.Self);
        Assert.Equal((then, 0), (Pools.GetPoolSize("nextSelf"), Pools.GetPoolSize("linked")));
        battle.Steps(1);
        // Soldier pools grow within the call, but pools for skills only start to fill in a later
        // step: one of the 5 wanted instances exists by now. The record sets no maximum, and the
        // pool gets 999.
        Assert.Equal((1, 999), (Pools.GetPoolSize("linked"), Pools.GetPoolMaxSize("linked")));
        // The record has moved from the next wave to the current one, so that the same wave is not
        // prepared twice.
        Assert.Equal(30, Pools.SelfUnitPrefabResInfoDic["next"]._count);
        Assert.Empty(Pools.NextUnitResInfoDic);
    }

    [Fact]
    public void Preload_counts_include_only_learned_skills()
    {
        var config = InstanceManager.Config;
        config.AddBattlePreloadData("grouped", new BattlePreloadData { name = "a", path = "p/a", count = 2, countFlag = 2 });
        config.AddBattlePreloadData("grouped", new BattlePreloadData { name = "", path = "p/b", count = 2 });
        var counted = new BattlePoolDemandCounter([], []);
        // Select is lazy: the five calls of AddRows run only when ToArray enumerates them below.
        // The checks of maximum and paths must therefore come after it, and a second enumeration
        // would count five more.
        var counts = Enumerable.Range(0, 5).Select(_ =>
        {
            counted.AddRows("grouped", BattlePoolDemandCounter.WideMargin);
            return counted.Records["a"]._count;
        });
        // With count 2 and countFlag 2, the fourth call adds 4 and the others add 2. The row
        // without a name adds no path.
        Assert.Equal([2, 4, 6, 10, 12], counts.ToArray());
        Assert.Equal(5 * 1001, counted.Records["a"]._maxCount);
        Assert.Equal(["p/a"], counted.Paths);

        config.AddBattlePreloadData(Model, new BattlePreloadData { name = "known", path = "p", count = 1, condtionSkills = 1 });
        config.AddBattlePreloadData(Model, new BattlePreloadData { name = "unknown", path = "p", count = 1, condtionSkills = 2 });
        var soldiers = new BattlePoolDemandCounter([], []);
        var linked = new BattlePoolDemandCounter([], []);
        var corps = new CorpsData { BaseId = Militia };
        // The corps has learned skill 1 but not skill 2, so only the row that asks for skill 1 may
        // count. Two corps of 25 soldiers need 50 models, and 50 of the linked effect at one per
        // soldier.
        corps._skill_1_Value = 1;
        BattleResourcesManager.Instance.BattleType = 1;
        soldiers.AddArmy([corps, corps], linked);
        Assert.Equal((50, 50 + 4 * 99), (soldiers.Records[Model]._count, soldiers.Records[Model]._maxCount));
        Assert.Equal((50, false), (linked.Records["known"]._count, linked.Records.ContainsKey("unknown")));
    }

    [Fact]
    public void Scripts_can_fill_pools_over_several_frames()
    {
        var (model, loaded) = (Model, 0);
        InstanceManager.Config.AddBattlePreloadData(model, new BattlePreloadData { name = "Linked", path = "Animation/effect/Dust" });
        Pools.ClearBattlePreaLoadResDic(0);
        Run(Pools.PreLoadEnemyBattleResIE(isLoad: true, () => loaded++));
        Run(Pools.ParseCommonResInfoIE(() => loaded++));
        battle.Await(() => loaded == 2);
        // Loading only notes what is needed; the pools stay empty until the three Create routines
        // have run.
        Assert.Equal(0, Pools.GetPoolSize("SteelHit"));
        Run(Pools.CreateUnitPrefabToObjPoolIE((int)Camp.Enemy));
        Run(Pools.CreateSkillsPrefabToObjPoolIE((int)Camp.Enemy));
        Run(Pools.CreateCommonResInfoIE());
        Assert.All([model, "Linked", "SteelHit"], name => Assert.Equal(1, Pools.GetPoolSize(name)));

        void Run(System.Collections.IEnumerator body)
        {
            // The director drives the routine, so battle steps must pass until it is done. Its
            // callback may come later, hence the separate wait for both loads.
            var routine = battle.Director.StartRoutine(body);
            battle.StepUntil(() => routine.IsDone, seconds: 5f);
        }
    }
}
