namespace GameHost;

/// <summary>
/// Counts the effect objects that the skills and buffs of both sides need in the next battle.
/// Scripts report them while they prepare the battle.
/// </summary>
public sealed partial class BattleSkillsManager
{
    /// <summary>Number of instances of each visual effect that the skills of the own side need, by resource path.</summary>
    private readonly Dictionary<string, BattlePrefabResInfo> ownSkillEffects = [];
    private readonly Dictionary<string, BattlePrefabResInfo> enemySkillEffects = [];
    private readonly Dictionary<string, BattlePrefabResInfo> ownBuffEffects = [];
    private readonly Dictionary<string, BattlePrefabResInfo> enemyBuffEffects = [];

    /// <summary>Number of instances of each visual effect that both sides need together, by resource path.</summary>
    public Dictionary<string, BattlePrefabResInfo> SkillsResNameDic { get; } = [];

    /// <summary>
    /// Destroys the object pools of all visual effects that were counted for the battle, and resets the counts. Always returns true.
    /// </summary>
    public bool DestroyBattleRes()
    {
        foreach (var effect in SkillsResNameDic.Values)
            Facade.GetManager<ObjectPoolManager>(ManagerName.ObjectPool)?.DestroyObject(effect._modeName);
        SkillsResNameDic.Clear();
        ownSkillEffects.Clear();
        enemySkillEffects.Clear();
        ownBuffEffects.Clear();
        enemyBuffEffects.Clear();
        return true;
    }

    /// <summary>
    /// Changes the number of instances that a visual effect needs, but not above <paramref name="max"/>, unless that is 0. A new effect
    /// starts with the number <paramref name="first"/>. Its pool may hold <paramref name="spare"/> more.
    /// </summary>
    private void Count(
        Dictionary<string, BattlePrefabResInfo> table, string name, string path, int change, int first, int max, int spare)
    {
        if (!table.TryGetValue(path, out var effect))
        {
            effect = new BattlePrefabResInfo { _modeName = name, _modePath = path, _count = first, _maxCount = first + spare };
            table[path] = effect;
            AddToTotal(effect, first);
            return;
        }
        var before = effect._count;
        effect._count = Math.Max(0, max == 0 ? before + change : Math.Min(before + change, max));
        effect._maxCount += spare;
        if (effect._maxCount < effect._count)
            effect._maxCount = effect._count + spare;
        AddToTotal(effect, effect._count - before);
    }

    private void AddToTotal(BattlePrefabResInfo effect, int change)
    {
        if (!SkillsResNameDic.TryGetValue(effect._modePath, out var total))
        {
            SkillsResNameDic[effect._modePath] = new BattlePrefabResInfo
            {
                _modeName = effect._modeName,
                _modePath = effect._modePath,
                _count = effect._count,
                _maxCount = effect._maxCount,
            };
            return;
        }
        total._count = Math.Max(0, total._count + change);
        total._maxCount += effect._maxCount;
        if (total._maxCount < total._count)
            total._maxCount = total._count + 1;
    }
}
