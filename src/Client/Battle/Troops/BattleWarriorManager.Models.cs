namespace GameHost;

/// <summary>Counts the soldier models that each side needs, so that their object pools can be destroyed after the battle.</summary>
public sealed partial class BattleWarriorManager
{
    private const int ExtraPooledModels = 3;

    // By model name, which is also the name of the pool.

    /// <summary>Models of the enemy.</summary>
    public Dictionary<string, BattlePrefabResInfo> WarriorNameDic { get; } = [];

    public Dictionary<string, BattlePrefabResInfo> SelfWarriorNameDic { get; } = [];

    /// <summary>Models of neither side.</summary>
    public Dictionary<string, BattlePrefabResInfo> TmpWarriorNameDic { get; } = [];

    public Dictionary<string, BattlePrefabResInfo> AllWarriorNameDic { get; } = [];

    /// <summary>Adds the soldiers of a corps to the counts of a camp, or subtracts them if <paramref name="operation"/> is false.</summary>
    public void WarriorName_Load(BaseCorpsInfo info, bool operation, int camp)
    {
        var table = (Camp)camp switch { Camp.Enemy => WarriorNameDic, Camp.Self => SelfWarriorNameDic, _ => TmpWarriorNameDic };
        Count(info._soldier1, info._value1);
        Count(info._soldier2, info._value2);
        Count(info._soldier3, info._value3);
        Count(info._soldier4, info._value4);
        Count(info._soldier5, info._value5);
        Count(info._summonSoldier, info._summonSoldierNum);

        void Count(int model, int count)
        {
            if (GetWarriorData(model) is not { _modeName: { } name } soldier)
                return;
            var change = operation ? count : -count;
            if (!table.TryGetValue(name, out var needed))
                table[name] = needed = New(name, soldier._path ?? "", count, count + ExtraPooledModels);
            else
                AdjustCount(needed, change);
            if (!AllWarriorNameDic.TryGetValue(name, out var total))
                AllWarriorNameDic[name] = New(name, needed._modePath, needed._count, needed._maxCount);
            else
                AdjustCount(total, change);
        }
    }

    /// <summary>Clears all counts after a battle. Destroys the pools except for the player's, which the next battle reuses.</summary>
    public void WarriorName_Clean()
    {
        foreach (var name in WarriorNameDic.Keys.Concat(TmpWarriorNameDic.Keys))
            Facade.GetManager<ObjectPoolManager>(ManagerName.ObjectPool)?.DestroyObject(name);
        WarriorNameDic.Clear();
        TmpWarriorNameDic.Clear();
        ClearSelfWarriorNameDic();
    }

    public void ClearSelfWarriorNameDic()
    {
        SelfWarriorNameDic.Clear();
        AllWarriorNameDic.Clear();
    }

    private static BattlePrefabResInfo New(string name, string path, int count, int maxCount) =>
        new() { _modeName = name, _modePath = path, _count = Math.Max(0, count), _maxCount = Math.Max(0, maxCount) };

    private static void AdjustCount(BattlePrefabResInfo needed, int by) =>
        (needed._count, needed._maxCount) = (Math.Max(0, needed._count + by), Math.Max(0, needed._maxCount + by));
}
