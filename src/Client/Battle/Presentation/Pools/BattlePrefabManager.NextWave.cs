using Records = System.Collections.Generic.Dictionary<string, GameHost.BattlePrefabResInfo>;

namespace GameHost;

/// <summary>
/// Preloads the army of the next wave. It is counted separately and then added to the battle's records, so that only pools that are missing
/// or too small change. Each preload calls its action exactly once, and immediately if there is nothing to load.
/// </summary>
public sealed partial class BattlePrefabManager
{
    public Records NextUnitResInfoDic { get; } = [];

    public Records NextSkillsResInfoDic { get; } = [];

    public Records NextCorpsDataExtResInfoDic { get; } = [];

    public Records NextWeaponSkillsResInfoDic { get; } = [];

    public void PreLoadNextCorpsRes(Camp camp, Action? action)
    {
        var soldiers = new BattlePoolDemandCounter(NextUnitResInfoDic, []);
        if (ArmyOf(camp) is { Count: > 0 } army)
        {
            NextUnitResInfoDic.Clear();
            NextSkillsResInfoDic.Clear();
            soldiers.AddArmy(army, soldiers with { Records = NextSkillsResInfoDic });
        }
        Load(soldiers, action);
    }

    public void PreLoadNextWeaponSkillsRes(Camp camp, Action? action)
    {
        var weapons = new BattlePoolDemandCounter(NextWeaponSkillsResInfoDic, []);
        if (camp == Camp.Enemy)
            weapons.AddSkills(input.m_EnemyUseWeaponID, BattlePoolDemandCounter.Margin);
        if (camp == Camp.Self)
            weapons.AddSkills([.. input.m_SelfUseWeaponID, .. GodSkills], BattlePoolDemandCounter.Margin);
        Load(weapons, action);
    }

    public void PreLoadNextCorpsExtRes(Action? action)
    {
        var relief = new BattlePoolDemandCounter(NextCorpsDataExtResInfoDic, []);
        relief.AddArmy(input.CorpsDataExtList, relief);
        Load(relief, action);
    }

    /// <summary>Loads the objects for the traps' skills. Their pools exist when <paramref name="action"/> is called.</summary>
    public void PreLoadNextBattleExtRes(Action? action)
    {
        if (input.AmbushInfo is not { Ambush_Kid_Dic: { Count: > 0 } traps })
        {
            action?.Invoke();
            return;
        }
        var skills = new BattlePoolDemandCounter(BattleExtRes, []);
        skills.AddSkills(traps.Values.Select(trap => trap.sid), BattlePoolDemandCounter.WideMargin);
        LoadAndPool(skills, action);
    }

    public void CreateNextMonsterPrefabToObjPool(int camp)
    {
        var number = 0;
        foreach (var record in Merge(NextUnitResInfoDic, SoldiersOf((Camp)camp).Records, camp))
            CreateSoldierPool(record, camp, record._count, ++number);
        foreach (var record in Merge(NextSkillsResInfoDic, LinkedOf((Camp)camp).Records).Where(r => !HasPool(r._modeName)))
            Creator.CreateBattleObjPool(Pools, record._modeName, record._modePath, 1, BattlePoolDemandCounter.WideMargin, index: 0);
    }

    public void CreateNextCorpsDataExtPrefabToPoll() =>
        Merge(NextCorpsDataExtResInfoDic, CorpsDataExtResInfoDic).ForEach(record => CreatePool(record, record._count));

    public void CreateNextWeaponResToPoll() =>
        Merge(NextWeaponSkillsResInfoDic, WeaponSkillsPrefabResInfoDic).ForEach(record => CreatePool(record, record._count));

    /// <summary>
    /// Moves the records of the objects that the next wave needs to the records of the battle.
    /// Returns those whose pools are missing or too small.
    /// </summary>
    private List<BattlePrefabResInfo> Merge(Records next, Records current, int camp = AllCamps)
    {
        var tooSmall = new List<BattlePrefabResInfo>();
        foreach (var (name, record) in next)
        {
            if (!current.TryAdd(name, record))
            {
                if (current[name]._count >= record._count)
                    continue;
                current[name]._count = record._count;
            }
            if (GetPoolSize(PoolOf(name, camp)) <= record._count)
                tooSmall.Add(record);
        }
        next.Clear();
        return tooSmall;
    }
}
