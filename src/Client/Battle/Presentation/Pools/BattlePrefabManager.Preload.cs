using ResManager;
using Records = System.Collections.Generic.Dictionary<string, GameHost.BattlePrefabResInfo>;
using StepFlags = System.Collections.Generic.Dictionary<GameHost.ELOADINGTYPE, bool>;

namespace GameHost;

/// <summary>
/// Counts the objects that the battle needs, and loads their bundles. Methods with a loading step set that step's
/// flag when the bundles are loaded.
/// </summary>
public sealed partial class BattlePrefabManager
{
    private const string CommonKey = "Common";
    private const ELOADINGTYPE NoStep = ELOADINGTYPE.ELoadingTypeCount;

    private readonly List<string> ownUnitPaths = [], enemyUnitPaths = [];
    private readonly List<string> ownSkillPaths = [], enemySkillPaths = [];
    private readonly List<string> reliefPaths = [], commanderSkillPaths = [];

    public Records SelfUnitPrefabResInfoDic { get; } = [];

    public Records EnemyUnitPrefabResInfoDic { get; } = [];

    /// <summary>
    /// Objects that the skills and effects of the player's soldiers need, such as projectiles, by name, with the number of each.
    /// </summary>
    public Records SelfSkillsPrefabResInfoDic { get; } = [];

    public Records EnemySkillsPrefabResInfoDic { get; } = [];

    /// <summary>
    /// Soldiers in the relief troops of both camps, and objects that these soldiers need, by name, with the number of each.
    /// </summary>
    public Records CorpsDataExtResInfoDic { get; } = [];

    public Records WeaponSkillsPrefabResInfoDic { get; } = [];

    public Records GodSkillsPrefabResInfoDic { get; } = [];

    /// <summary>Objects that the skills of the traps on the field need, by name, with the number of each.</summary>
    public Records BattleExtRes { get; } = [];

    public Records BattleCommonRes { get; } = [];

    public Records DyMonsterPrefabResInfoDic { get; } = [];

    private readonly BattleResourcesManager input = BattleResourcesManager.Instance;

    private IEnumerable<int> GodSkills =>
        input.m_CurGodId != 0 && Config.getBaseHeroInfoById(input.m_CurGodId) is { bSkill: > 0 } hero ? [hero.bSkill] : [];

    public void PreLoadSelfBattleRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad) => PreLoadArmy(Camp.Self, flags, step, isLoad);

    public void PreLoadEnemyBattleRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad) => PreLoadArmy(Camp.Enemy, flags, step, isLoad);

    public void PreLoadSelfSkillsRes(StepFlags? flags, ELOADINGTYPE step) => PreLoadBattlABRes(ownSkillPaths, flags, step);

    public void PreLoadEnemySkillsRes(StepFlags? flags, ELOADINGTYPE step) => PreLoadBattlABRes(enemySkillPaths, flags, step);

    public void PreloadCorpsDataExtRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad)
    {
        reliefPaths.Clear();
        var relief = new BattlePoolDemandCounter(CorpsDataExtResInfoDic, reliefPaths);
        relief.AddArmy(input.CorpsDataExtList, relief);
        if (isLoad)
            PreLoadBattlABRes(relief.Paths, flags, step);
    }

    public void PreaLoadWeaponAndGodRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad)
    {
        commanderSkillPaths.Clear();
        WeaponSkillsPrefabResInfoDic.Clear();
        GodSkillsPrefabResInfoDic.Clear();
        var weapons = new BattlePoolDemandCounter(WeaponSkillsPrefabResInfoDic, commanderSkillPaths);
        weapons.AddSkills(input.m_SelfUseWeaponID, BattlePoolDemandCounter.Margin);
        weapons.AddSkills(input.m_EnemyUseWeaponID, BattlePoolDemandCounter.Margin);
        (weapons with { Records = GodSkillsPrefabResInfoDic }).AddSkills(GodSkills, BattlePoolDemandCounter.Margin);
        if (isLoad)
            PreLoadBattlABRes(weapons.Paths, flags, step);
    }

    /// <summary>Loads the objects that every battle needs. Their pools exist when <paramref name="action"/> is called.</summary>
    public void ParseCommonResInfo(Action? action) => LoadAndPool(CountCommon(), action);

    public void PreLoadDynamicMonsterRes(StepFlags? flags, ELOADINGTYPE step)
    {
        var monsters = new BattlePoolDemandCounter(DyMonsterPrefabResInfoDic, []);
        string[] keys = [.. input.DyMonsterPreResList];
        input.DyMonsterPreResList.Clear();
        foreach (var key in keys)
            monsters.AddRows(key, BattlePoolDemandCounter.WideMargin);
        if (keys.Length > 0)
            LoadAndPool(monsters, () => SetStepFlag(flags, step));
        else
            SetStepFlag(flags, step);
    }

    public void PreLoadBattleExtRes(StepFlags? flags, ELOADINGTYPE step) => PreLoadNextBattleExtRes(() => SetStepFlag(flags, step));

    /// <summary>
    /// Loads bundles and then calls <paramref name="action"/>. Without an action it clears the list and sets the step's flag instead.
    /// </summary>
    public void PreLoadBattlABRes(List<string> paths, StepFlags? flags, ELOADINGTYPE step, Action? action = null)
    {
        ResourceLoad.PreloadResource(paths, bAllInAB: false, action is null ? "battle" : "battle2", action ?? Done, isCache: false);

        void Done()
        {
            paths.Clear();
            SetStepFlag(flags, step);
        }
    }

    private static void SetStepFlag(StepFlags? flags, ELOADINGTYPE step)
    {
        if (step < NoStep && flags?.ContainsKey(step) == true)
            flags[step] = true;
    }

    private List<CorpsData>? ArmyOf(Camp camp) =>
        camp switch { Camp.Self => input.CorpsDataList, Camp.Enemy => input.CorpsOppDataList, _ => null };

    private BattlePoolDemandCounter SoldiersOf(Camp camp) =>
        camp == Camp.Self ? new(SelfUnitPrefabResInfoDic, ownUnitPaths) : new(EnemyUnitPrefabResInfoDic, enemyUnitPaths);

    private BattlePoolDemandCounter LinkedOf(Camp camp) => camp == Camp.Self
        ? new(SelfSkillsPrefabResInfoDic, ownSkillPaths)
        : new(EnemySkillsPrefabResInfoDic, enemySkillPaths);

    private void PreLoadArmy(Camp camp, StepFlags? flags, ELOADINGTYPE step, bool isLoad)
    {
        var (soldiers, linked) = (SoldiersOf(camp), LinkedOf(camp));
        soldiers.Paths.Clear();
        soldiers.Records.Clear();
        linked.Records.Clear();
        soldiers.AddArmy(ArmyOf(camp), linked);
        if (isLoad)
            PreLoadBattlABRes(soldiers.Paths, flags, step);
    }

    private BattlePoolDemandCounter CountCommon()
    {
        var common = new BattlePoolDemandCounter(BattleCommonRes, []);
        common.AddRows(CommonKey, BattlePoolDemandCounter.WideMargin);
        return common;
    }

    private void Load(BattlePoolDemandCounter counted, Action? then) => PreLoadBattlABRes(counted.Paths, null, NoStep, then);

    private void LoadAndPool(BattlePoolDemandCounter counted, Action? then) => Load(counted, () =>
    {
        foreach (var record in counted.Records.Values)
            CreatePool(record, record._count);
        then?.Invoke();
    });
}
