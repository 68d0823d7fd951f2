using System.Collections;
using Engine;
using StepFlags = System.Collections.Generic.Dictionary<GameHost.ELOADINGTYPE, bool>;
using Templates = System.Collections.Generic.Dictionary<string, GameHost.PreAntionEventInfo>;

namespace GameHost;

/// <summary>What only scripts could call.</summary>
public sealed partial class BattlePrefabManager
{
    /// <summary>The player's soldiers have pools of their own, which outlive a battle.</summary>
    public void GetPoolName(ref string name, int camp) => name = PoolOf(name, camp);

    public SceneObject? GetBattleUIEffectObject(string poolName) => GetBattlePoolObject(poolName);

    /// <summary>Keeps an object until it is asked for, or the scene is left. A key that is taken keeps what it has.</summary>
    public void SetBattleOutScreenTemp(string key, SceneObject obj) => outScreenObjectTemp.TryAdd(key, obj);

    /// <summary>Gives up a kept object, switched off and out of sight.</summary>
    public SceneObject? GetBattleOutScreenTemp(string key)
    {
        if (outScreenObjectTemp.Remove(key, out var kept))
            (kept.Position, kept.Active) = (OutScreenPos, false);
        return kept;
    }

    public bool IsBattleOutScreenTempExist(string key) => outScreenObjectTemp.ContainsKey(key);

    /// <summary>Puts the object's own children on a layer, and nothing else.</summary>
    public void SetLayer(SceneObject? obj, int layer)
    {
        for (var i = 0; i < obj?.Children.Count; i++)
            obj.Children[i].Layer = layer;
    }

    public void SetPoolLimit(string poolName, int count) => Pools.SetPoolLimit(poolName, count, 0);
    public int GetPoolMaxSize(string poolName) => Pools.GetPoolMaxSize(poolName);
    public int GetPoolCurSize(string poolName) => Pools.GetPoolCurSize(poolName);

    // Clean up

    /// <summary>Older scripts ask for it. The pools hold the only templates, and let them go themselves.</summary>
    public void ClearPreCorpsABResDic() { }

    // Parked
    public CProjectile_ex? GetBattleExPoolObjectToOutScreen(string poolName)
    {
        var projectile = Acquire(trajectoryExDic, poolName);
        projectile?.SetLayer(SeenLayer);
        return projectile;
    }

    // Preload

    /// <summary>Counts everything anew, and loads nothing.</summary>
    public void PreloadAllBattleABRes(StepFlags? flags, ELOADINGTYPE step)
    {
        ClearBattlePreaLoadResDic(AllCamps);
        PreLoadSelfBattleRes(null, NoStep, isLoad: false);
        PreLoadEnemyBattleRes(null, NoStep, isLoad: false);
        PreloadCorpsDataExtRes(null, NoStep, isLoad: false);
        PreaLoadWeaponAndGodRes(null, NoStep, isLoad: false);
        Finish(flags, step);
    }

    // Counting and making pools as routines, to prepare a battle behind a screen that must not stall
    public IEnumerator PreLoadSelfBattleResIE(bool isLoad, Action? action) => CountArmyIE(Camp.Self, isLoad, action);
    public IEnumerator PreLoadEnemyBattleResIE(bool isLoad, Action? action) => CountArmyIE(Camp.Enemy, isLoad, action);

    /// <summary>Makes no pools: <see cref="CreateCommonResInfoIE"/> does.</summary>
    public IEnumerator ParseCommonResInfoIE(Action? action)
    {
        var common = CountCommon();
        yield return Wait.EndOfFrame;
        Load(common, action);
        yield return Wait.EndOfFrame;
    }

    public IEnumerator CreateUnitPrefabToObjPoolIE(int camp) => OnePoolAFrame(SoldiersOf((Camp)camp).Records, record =>
    {
        CreateSoldierPool(record, camp, initSize: 1, number: 1);
        return true;
    });

    public IEnumerator CreateSkillsPrefabToObjPoolIE(int camp) =>
        OnePoolAFrame(LinkedOf((Camp)camp).Records, FillSkillPool);

    public IEnumerator CreateCommonResInfoIE() => OnePoolAFrame(BattleCommonRes, record =>
    {
        CreatePool(record, initSize: 1);
        return true;
    });

    /// <summary><paramref name="create"/> answers whether it had work to do.</summary>
    private static IEnumerator OnePoolAFrame(Dictionary<string, BattlePrefabResInfo> records, Func<BattlePrefabResInfo, bool> create)
    {
        foreach (var record in records.Values.ToArray())
            if (create(record))
                yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
    }

    /// <summary>Counts one corps a frame, on top of what was counted before.</summary>
    private IEnumerator CountArmyIE(Camp camp, bool isLoad, Action? action)
    {
        var (soldiers, linked) = (SoldiersOf(camp), LinkedOf(camp));
        soldiers.Paths.Clear();
        foreach (var corps in ArmyOf(camp)?.ToArray() ?? [])
        {
            yield return Wait.EndOfFrame;
            foreach (var (id, count) in PreloadCounter.SoldiersOf(corps))
                if (soldiers.AddSoldiers(id, count) is { } kind)
                    linked.AddNewLinked(kind, count);
        }
        if (isLoad)
            Load(soldiers, action);
        yield return Wait.EndOfFrame;
    }

    // Templates that no preload row names: those of the commanders, and those that the events of clips refer to
    private const int MaxGodObjects = 2;
    private const int MaxEventObjects = 16;

    /// <summary>By hero. They are kept for the whole run.</summary>
    private readonly Dictionary<int, Templates> godPrefabNameDic = [];

    /// <summary>Notes the three templates of a hero, once.</summary>
    public void initGodPrefabinfo(int nGodId, BaseHeroInfo info)
    {
        var templates = new Templates();
        if (!godPrefabNameDic.TryAdd(nGodId, templates))
            return;
        (string?, string?)[] named =
            [(info.resourse1Perfabs, info.resourse1), (info.resourse2Perfabs, info.resourse2), (info.resourse3Perfabs, info.resourse3)];
        foreach (var (name, path) in named)
            if (!string.IsNullOrEmpty(name) && path is not null)
                templates.TryAdd(name, GetOrQuery(name, path, MaxGodObjects));
    }

    public void CreateGodPrefabToPool()
    {
        foreach (var template in godPrefabNameDic.Values.SelectMany(templates => templates.Values))
            CreateBattleObjPool(template._modeName, template._modePath, template._count, template._maxCount);
    }

    /// <summary>
    /// Counts the templates that the events of a model's clips carry; the text of such an event is the template's path. A script
    /// begins with nil for <paramref name="records"/>, and gets them back.
    /// </summary>
    public void UpdatePreAnimationEventNameDic(ref Template model, ref Templates? records) =>
        UpdatePreAnimationEventNameDicForCamp(ref model, ref records, AllCamps);

    /// <summary>The same under the names of a camp's pools.</summary>
    public void UpdatePreAnimationEventNameDicForCamp(ref Template model, ref Templates? records, int camp)
    {
        records ??= [];
        foreach (var sent in ClipsOf(model).SelectMany(clip => clip.Events))
        {
            if (sent is not { Object: Template template, Text: { Length: > 0 } path })
                continue;
            var name = PoolOf(template.Name, camp);
            if (records.TryGetValue(name, out var known))
                (known._count, known._initCount, known._maxCount) = (known._count + 1, known._initCount + 1, known._maxCount + 1);
            else
                records[name] = GetOrQuery(name, path, MaxEventObjects);
        }
    }

    /// <summary>Only an instance knows them.</summary>
    private static IReadOnlyList<AnimationClip> ClipsOf(Template model)
    {
        var sample = model.Instantiate();
        var clips = sample.Get<Animator>()?.Clips ?? [];
        Game.Current.Objects.Destroy(sample);
        return clips;
    }

    private static PreAntionEventInfo GetOrQuery(string name, string path, int atMost) =>
        new() { _modeName = name, _modePath = path, _count = 1, _initCount = 1, _maxCount = atMost };
}
