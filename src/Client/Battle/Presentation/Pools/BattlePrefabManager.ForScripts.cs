using System.Collections;
using Engine;
using StepFlags = System.Collections.Generic.Dictionary<GameHost.ELOADINGTYPE, bool>;
using Templates = System.Collections.Generic.Dictionary<string, GameHost.PreAntionEventInfo>;

namespace GameHost;

/// <summary>Members that only scripts call.</summary>
public sealed partial class BattlePrefabManager
{
    /// <summary>
    /// Converts the name of a model to that of its pool. The player's soldiers have separate pools, which stay after a battle.
    /// </summary>
    public void GetPoolName(ref string name, int camp) => name = PoolOf(name, camp);

    public SceneObject? GetBattleUIEffectObject(string poolName) => GetBattlePoolObject(poolName);

    /// <summary>Stores an object until it is requested or the scene is left. If the key is in use, nothing changes.</summary>
    public void SetBattleOutScreenTemp(string key, SceneObject obj) => storedObjects.TryAdd(key, obj);

    /// <summary>Removes and returns a stored object. It is inactive and out of view.</summary>
    public SceneObject? GetBattleOutScreenTemp(string key)
    {
        if (storedObjects.Remove(key, out var kept))
            (kept.Position, kept.Active) = (OutScreenPos, false);
        return kept;
    }

    public bool IsBattleOutScreenTempExist(string key) => storedObjects.ContainsKey(key);

    /// <summary>Sets the layer of the object's direct children only.</summary>
    public void SetLayer(SceneObject? obj, int layer)
    {
        for (var i = 0; i < obj?.Children.Count; i++)
            obj.Children[i].Layer = layer;
    }

    public void SetPoolLimit(string poolName, int count) => Pools.SetPoolLimit(poolName, count, 0);
    public int GetPoolMaxSize(string poolName) => Pools.GetPoolMaxSize(poolName);
    public int GetPoolCurSize(string poolName) => Pools.GetPoolCurSize(poolName);

    // Clean up

    /// <summary>Does nothing: templates are held only by the pools, which release them. Kept for older scripts.</summary>
    public void ClearPreCorpsABResDic() { }

    // Parked
    public CProjectile_ex? GetBattleExPoolObjectToOutScreen(string poolName)
    {
        var projectile = Acquire(parkedVisualProjectiles, poolName);
        projectile?.SetLayer(VisibleLayer);
        return projectile;
    }

    // Preload

    /// <summary>Counts all objects again, without loading anything.</summary>
    public void PreloadAllBattleABRes(StepFlags? flags, ELOADINGTYPE step)
    {
        ClearBattlePreaLoadResDic(AllCamps);
        PreLoadSelfBattleRes(null, NoStep, isLoad: false);
        PreLoadEnemyBattleRes(null, NoStep, isLoad: false);
        PreloadCorpsDataExtRes(null, NoStep, isLoad: false);
        PreaLoadWeaponAndGodRes(null, NoStep, isLoad: false);
        SetStepFlag(flags, step);
    }

    // Routines that count objects and create pools over several frames, for scripts that prepare a battle without stalling
    public IEnumerator PreLoadSelfBattleResIE(bool isLoad, Action? action) => CountArmyIE(Camp.Self, isLoad, action);
    public IEnumerator PreLoadEnemyBattleResIE(bool isLoad, Action? action) => CountArmyIE(Camp.Enemy, isLoad, action);

    /// <summary>Counts and loads the common objects, but creates no pools: see <see cref="CreateCommonResInfoIE"/>.</summary>
    public IEnumerator ParseCommonResInfoIE(Action? action)
    {
        var common = CountCommon();
        yield return Wait.EndOfFrame;
        Load(common, action);
        yield return Wait.EndOfFrame;
    }

    public IEnumerator CreateUnitPrefabToObjPoolIE(int camp) => CreatePoolsOverFrames(SoldiersOf((Camp)camp).Records, record =>
    {
        CreateSoldierPool(record, camp, initSize: 1, poolIndex: 1);
        return true;
    });

    public IEnumerator CreateSkillsPrefabToObjPoolIE(int camp) =>
        CreatePoolsOverFrames(LinkedOf((Camp)camp).Records, FillSkillPool);

    public IEnumerator CreateCommonResInfoIE() => CreatePoolsOverFrames(BattleCommonRes, record =>
    {
        CreatePool(record, initSize: 1);
        return true;
    });

    /// <summary>
    /// Calls <paramref name="create"/> for each record to create its pool, and then waits for the next frame. Does not wait if it returns
    /// false, which means that the pool was large enough.
    /// </summary>
    private static IEnumerator CreatePoolsOverFrames(
        Dictionary<string, BattlePrefabResInfo> records, Func<BattlePrefabResInfo, bool> create)
    {
        foreach (var record in records.Values.ToArray())
            if (create(record))
                yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
    }

    /// <summary>
    /// Counts the objects that an army needs, one corps per frame, and adds them to the existing records. With <paramref name="isLoad"/> it
    /// then loads their bundles and calls <paramref name="action"/>.
    /// </summary>
    private IEnumerator CountArmyIE(Camp camp, bool isLoad, Action? action)
    {
        var (soldiers, linked) = (SoldiersOf(camp), LinkedOf(camp));
        soldiers.Paths.Clear();
        foreach (var corps in ArmyOf(camp)?.ToArray() ?? [])
        {
            yield return Wait.EndOfFrame;
            foreach (var (id, count) in BattlePoolDemandCounter.SoldiersOf(corps))
                if (soldiers.AddSoldiers(id, count) is { } kind)
                    linked.AddNewLinked(kind, count);
        }
        if (isLoad)
            Load(soldiers, action);
        yield return Wait.EndOfFrame;
    }

    // Templates that no preload row names: those of commanders, and those to which animation events refer.

    /// <summary>
    /// Initial limit for the number of objects in each pool for a hero's templates. MaxEventObjects is that for templates that animation
    /// events name.
    /// </summary>
    private const int MaxGodObjects = 2;
    private const int MaxEventObjects = 16;

    /// <summary>The templates that the skill of each hero needs, by hero id. They are never removed.</summary>
    private readonly Dictionary<int, Templates> heroTemplates = [];

    /// <summary>Registers the three templates of a hero, if that has not been done yet.</summary>
    public void initGodPrefabinfo(int nGodId, BaseHeroInfo info)
    {
        var templates = new Templates();
        if (!heroTemplates.TryAdd(nGodId, templates))
            return;
        (string?, string?)[] named =
            [(info.resourse1Perfabs, info.resourse1), (info.resourse2Perfabs, info.resourse2), (info.resourse3Perfabs, info.resourse3)];
        foreach (var (name, path) in named)
            if (!string.IsNullOrEmpty(name) && path is not null)
                templates.TryAdd(name, CreateEventInfo(name, path, MaxGodObjects));
    }

    public void CreateGodPrefabToPool()
    {
        foreach (var template in heroTemplates.Values.SelectMany(templates => templates.Values))
            CreateBattleObjPool(template._modeName, template._modePath, template._count, template._maxCount);
    }

    /// <summary>
    /// Counts the templates in the events of a model's clips. The event's text is the template's path. Scripts first pass nil for
    /// <paramref name="records"/>, and get a new table.
    /// </summary>
    public void UpdatePreAnimationEventNameDic(ref Template model, ref Templates? records) =>
        UpdatePreAnimationEventNameDicForCamp(ref model, ref records, AllCamps);

    /// <summary>Like <see cref="UpdatePreAnimationEventNameDic"/>, but uses the names of a camp's pools.</summary>
    public void UpdatePreAnimationEventNameDicForCamp(ref Template model, ref Templates? records, int camp)
    {
        records ??= [];
        foreach (var sent in ClipsOf(model).SelectMany(clip => clip.Events))
        {
            if (sent is not { Object: Template template, Text: { Length: > 0 } path })
                continue;
            var name = PoolOf(template.Name, camp);
            if (records.TryGetValue(name, out var known))
            {
                known._count++;
                known._initCount++;
                known._maxCount++;
            }
            else
                records[name] = CreateEventInfo(name, path, MaxEventObjects);
        }
    }

    /// <summary>
    /// Returns the animation clips of a model. Creates a temporary instance, because a template does not expose its clips.
    /// </summary>
    private static IReadOnlyList<AnimationClip> ClipsOf(Template model)
    {
        var sample = model.Instantiate();
        var clips = sample.Get<Animator>()?.Clips ?? [];
        Game.Current.Objects.Destroy(sample);
        return clips;
    }

    private static PreAntionEventInfo CreateEventInfo(string name, string path, int atMost) =>
        new() { _modeName = name, _modePath = path, _count = 1, _initCount = 1, _maxCount = atMost };
}
