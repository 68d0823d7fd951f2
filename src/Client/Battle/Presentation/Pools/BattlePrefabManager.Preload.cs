using ResManager;
using Records = System.Collections.Generic.Dictionary<string, GameHost.BattlePrefabResInfo>;
using StepFlags = System.Collections.Generic.Dictionary<GameHost.ELOADINGTYPE, bool>;

namespace GameHost;

/// <summary>
/// Counts what the battle needs and loads its bundles. An operation that is given the director's flags and a step sets the flag of
/// that step when the bundles are there.
/// </summary>
public sealed partial class BattlePrefabManager
{
    private const string CommonKey = "Common";
    private const ELOADINGTYPE NoStep = ELOADINGTYPE.ELoadingTypeCount;

    private readonly List<string> selfUnitABPathList = [], enemyUnitABPathList = [];
    private readonly List<string> selfSkillsABPathList = [], enemySkillsABPathList = [];
    private readonly List<string> corpsExtABPathList = [], weaponGodSkillsABPathList = [];

    public Records SelfUnitPrefabResInfoDic { get; } = [];

    public Records EnemyUnitPrefabResInfoDic { get; } = [];

    /// <summary>What is linked to the models of the player's soldiers.</summary>
    public Records SelfSkillsPrefabResInfoDic { get; } = [];

    public Records EnemySkillsPrefabResInfoDic { get; } = [];

    /// <summary>The relief troops of both camps, with all that is linked to them.</summary>
    public Records CorpsDataExtResInfoDic { get; } = [];

    public Records WeaponSkillsPrefabResInfoDic { get; } = [];

    public Records GodSkillsPrefabResInfoDic { get; } = [];

    /// <summary>For the skills of the traps.</summary>
    public Records BattleExtRes { get; } = [];

    public Records BattleCommonRes { get; } = [];

    public Records DyMonsterPrefabResInfoDic { get; } = [];

    private readonly BattleResourcesManager input = BattleResourcesManager.Instance;

    private IEnumerable<int> GodSkills =>
        input.m_CurGodId != 0 && Config.getBaseHeroInfoById(input.m_CurGodId) is { bSkill: > 0 } hero ? [hero.bSkill] : [];

    public void PreLoadSelfBattleRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad) => PreLoadArmy(Camp.Self, flags, step, isLoad);

    public void PreLoadEnemyBattleRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad) => PreLoadArmy(Camp.Enemy, flags, step, isLoad);

    public void PreLoadSelfSkillsRes(StepFlags? flags, ELOADINGTYPE step) => PreLoadBattlABRes(selfSkillsABPathList, flags, step);

    public void PreLoadEnemySkillsRes(StepFlags? flags, ELOADINGTYPE step) => PreLoadBattlABRes(enemySkillsABPathList, flags, step);

    public void PreloadCorpsDataExtRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad)
    {
        corpsExtABPathList.Clear();
        var relief = new PreloadCounter(CorpsDataExtResInfoDic, corpsExtABPathList);
        relief.AddArmy(input.CorpsDataExtList, relief);
        if (isLoad)
            PreLoadBattlABRes(relief.Paths, flags, step);
    }

    public void PreaLoadWeaponAndGodRes(StepFlags? flags, ELOADINGTYPE step, bool isLoad)
    {
        weaponGodSkillsABPathList.Clear();
        WeaponSkillsPrefabResInfoDic.Clear();
        GodSkillsPrefabResInfoDic.Clear();
        var weapons = new PreloadCounter(WeaponSkillsPrefabResInfoDic, weaponGodSkillsABPathList);
        weapons.AddSkills(input.m_SelfUseWeaponID, PreloadCounter.Margin);
        weapons.AddSkills(input.m_EnemyUseWeaponID, PreloadCounter.Margin);
        (weapons with { Records = GodSkillsPrefabResInfoDic }).AddSkills(GodSkills, PreloadCounter.Margin);
        if (isLoad)
            PreLoadBattlABRes(weapons.Paths, flags, step);
    }

    /// <summary>What every battle needs; its pools stand when <paramref name="action"/> is called.</summary>
    public void ParseCommonResInfo(Action? action) => LoadAndPool(CountCommon(), action);

    public void PreLoadDynamicMonsterRes(StepFlags? flags, ELOADINGTYPE step)
    {
        var monsters = new PreloadCounter(DyMonsterPrefabResInfoDic, []);
        string[] keys = [.. input.DyMonsterPreResList];
        input.DyMonsterPreResList.Clear();
        foreach (var key in keys)
            monsters.AddRows(key, PreloadCounter.WideMargin);
        if (keys.Length > 0)
            LoadAndPool(monsters, () => Finish(flags, step));
        else
            Finish(flags, step);
    }

    public void PreLoadBattleExtRes(StepFlags? flags, ELOADINGTYPE step) => PreLoadNextBattleExtRes(() => Finish(flags, step));

    /// <summary>Loads bundles. Then it calls <paramref name="action"/>; without one it empties the list and sets the flag.</summary>
    public void PreLoadBattlABRes(List<string> paths, StepFlags? flags, ELOADINGTYPE step, Action? action = null)
    {
        ResourceLoad.PreloadResource(paths, bAllInAB: false, action is null ? "battle" : "battle2", action ?? Done, isCache: false);

        void Done()
        {
            paths.Clear();
            Finish(flags, step);
        }
    }

    private static void Finish(StepFlags? flags, ELOADINGTYPE step)
    {
        if (step < NoStep && flags?.ContainsKey(step) == true)
            flags[step] = true;
    }

    private List<CorpsData>? ArmyOf(Camp camp) =>
        camp switch { Camp.Self => input.CorpsDataList, Camp.Enemy => input.CorpsOppDataList, _ => null };

    private PreloadCounter SoldiersOf(Camp camp) =>
        camp == Camp.Self ? new(SelfUnitPrefabResInfoDic, selfUnitABPathList) : new(EnemyUnitPrefabResInfoDic, enemyUnitABPathList);

    private PreloadCounter LinkedOf(Camp camp) => camp == Camp.Self
        ? new(SelfSkillsPrefabResInfoDic, selfSkillsABPathList)
        : new(EnemySkillsPrefabResInfoDic, enemySkillsABPathList);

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

    private PreloadCounter CountCommon()
    {
        var common = new PreloadCounter(BattleCommonRes, []);
        common.AddRows(CommonKey, PreloadCounter.WideMargin);
        return common;
    }

    private void Load(PreloadCounter counted, Action? then) => PreLoadBattlABRes(counted.Paths, null, NoStep, then);

    private void LoadAndPool(PreloadCounter counted, Action? then) => Load(counted, () =>
    {
        foreach (var record in counted.Records.Values)
            CreatePool(record, record._count);
        then?.Invoke();
    });
}
