namespace GameHost;

/// <summary>
/// Counts the effect objects that the skills and buffs of both sides need in the next battle. The scripts do the counting
/// while they prepare it.
/// </summary>
public sealed partial class BattleSkillsManager
{
    /// <summary>A scope over the whole field is reckoned as a circle of this radius.</summary>
    private const float WholeField = 15f;
    private const float EndlessRadius = 9999f;

    /// <summary>Corps of the player's side and of the other, at least 1; no side needs more copies of a buff.</summary>
    public int m_owerCount = 1;
    public int m_otherCount = 1;

    // By resource path.
    private readonly Dictionary<string, BattlePrefabResInfo> ownSkillLooks = [];
    private readonly Dictionary<string, BattlePrefabResInfo> enemySkillLooks = [];
    private readonly Dictionary<string, BattlePrefabResInfo> ownBuffLooks = [];
    private readonly Dictionary<string, BattlePrefabResInfo> enemyBuffLooks = [];

    /// <summary>What both sides need together.</summary>
    public Dictionary<string, BattlePrefabResInfo> SkillsResNameDic { get; } = [];

    public void SetArmyCount(int owerCount, int otherCount) =>
        (m_owerCount, m_otherCount) = (Math.Max(1, owerCount), Math.Max(1, otherCount));

    /// <summary>
    /// Counts an effect of a side's skills: <paramref name="initNo"/> copies when it is new, otherwise <paramref name="offset"/>
    /// more or fewer.
    /// </summary>
    public void UpdateResourcesInfo(string effectMode, string effectModePath, int offset, int initNo, bool operation, int camp)
    {
        if (TableOf(camp, ownSkillLooks, enemySkillLooks) is { } table)
            Count(table, effectMode, effectModePath, operation ? offset : -offset, initNo, most: 0, spare: 1);
    }

    /// <summary>As <see cref="UpdateResourcesInfo"/>, for a buff on the soldiers of <paramref name="targetCamp"/>.</summary>
    public void UpdateBuffResourcesInfoDic(
        string effectMode, string effectModePath, int offset, int initNo, bool operation, int camp, int targetCamp, int maxOffsetCount)
    {
        if (TableOf(camp, ownBuffLooks, enemyBuffLooks) is not { } table)
            return;
        var most = (Camp)targetCamp switch { Camp.Self => m_owerCount, Camp.Enemy => m_otherCount, _ => 0 };
        Count(table, effectMode, effectModePath, operation ? offset : -offset, initNo, most, maxOffsetCount == 0 ? 1 : maxOffsetCount);
    }

    /// <summary>Counts an effect that an animation plays. Always true.</summary>
    public bool initAnimationEventsEffect(string effectName, string? effectNamePath, int value, int camp)
    {
        if (effectNamePath is not (null or "null"))
            UpdateResourcesInfo(effectName, effectNamePath, value, value, operation: true, camp);
        return true;
    }

    /// <summary>Estimates how many a delivery strikes: each place of a box, or one on 1.25 square units of a circle.</summary>
    public void CalculateNum(ref int num, float radius, int rect, int minRect)
    {
        if (rect > minRect)
        {
            num = minRect == 0 ? 0 : rect % minRect * (rect / minRect);
            return;
        }
        var reach = radius >= EndlessRadius ? WholeField : radius;
        num = radius < 0f ? 0 : Math.Max(1, (int)(reach * reach * 3.14f / (GridSize * GridSize * 1.25f)));
    }

    /// <summary>The pools are filled elsewhere; scripts still call it.</summary>
    public void initBattleSkillsObjectToPool(bool nCase) { }

    /// <summary>Destroys the pools of all that was counted, and begins anew. Always true.</summary>
    public bool DestroyBattleRes()
    {
        foreach (var effect in SkillsResNameDic.Values)
            Facade.GetManager<ObjectPoolManager>(ManagerName.ObjectPool)?.DestroyObject(effect._modeName);
        SkillsResNameDic.Clear();
        ownSkillLooks.Clear();
        enemySkillLooks.Clear();
        ownBuffLooks.Clear();
        enemyBuffLooks.Clear();
        return true;
    }

    private static Dictionary<string, BattlePrefabResInfo>? TableOf(
        int camp, Dictionary<string, BattlePrefabResInfo> self, Dictionary<string, BattlePrefabResInfo> enemy) =>
        (Camp)camp switch { Camp.Self => self, Camp.Enemy => enemy, _ => null };

    private void Count(
        Dictionary<string, BattlePrefabResInfo> table, string name, string path, int change, int first, int most, int spare)
    {
        if (!table.TryGetValue(path, out var effect))
        {
            effect = new BattlePrefabResInfo { _modeName = name, _modePath = path, _count = first, _maxCount = first + spare };
            table[path] = effect;
            AddToTotal(effect, first);
            return;
        }
        var before = effect._count;
        effect._count = Math.Max(0, most == 0 ? before + change : Math.Min(before + change, most));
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
