using Engine;
using ResManager;

namespace GameHost;

/// <summary>What a battle is put together from: the scripts' request, both armies, the field and the rules of victory.</summary>
public sealed partial class BattleResourcesManager
{
    // Where the numbers of troops begin. A troop's soldiers count on from its own.
    public const int Own_Tid = 100000;
    public const int Other_Tid = 200000;
    public const int Sum_Tid = 300000;
    public const int Monster_Tid = 400000;
    public const int ReliefTroop_Tid = 500000;

    /// <summary>The group of the present enemy wave.</summary>
    public CopyNpcGroupInfo? mCurNpcGroupInfo;

    /// <summary>The groups of the enemy waves to come, the next one first.</summary>
    public readonly List<CopyNpcGroupInfo> mNextMonsterInfos = [];

    // The skills of weapons that each side brings, and the player's hero; 0: none.
    public readonly List<int> m_SelfUseWeaponID = [];
    public readonly List<int> m_EnemyUseWeaponID = [];
    public int m_CurGodId;

    public BattleMap? m_BattleMap;
    public BuildingsData? m_BuildingsData;
    public BattleVictoryCondition? m_BattleVictoryCondition = new();
    public readonly BattleEndingCondition m_BattleEndingCondition = new();

    private const uint TidsPerCorps = 100;

    private static readonly PerGame<BattleResourcesManager> Current = new(() => new BattleResourcesManager());

    public static BattleResourcesManager Instance => Current.Value;

    /// <summary>The colours that the field fades to after a defeat.</summary>
    public Texture? m_Grey => field ??= ResourceLoad.LoadResource<Texture>("Textures/Noir");

    /// <summary>One of <see cref="BattleTypes"/>, or a kind that only the scripts tell apart.</summary>
    public int BattleType { get; set; }

    public bool IsTowerDefence => BattleType == BattleTypes.TowerDefence;

    public int SpecialBattleID { get; set; }

    /// <summary>Passive skills of the whole army, separated by '|'.</summary>
    public string? InitialSkillID { get; set; }

    /// <summary>The group of the first wave.</summary>
    public int MonsterGroupID { get; set; }

    /// <summary>The table that says what a gap between the armies' levels or powers does.</summary>
    public int DespicableId { get; private set; }

    /// <summary>The server's random number for the next battle; part of the check of its result.</summary>
    public int ServerRandomNum { get; set; }

    /// <summary>The player's corps of this wave.</summary>
    public List<CorpsData> CorpsDataList { get; } = [];

    /// <summary>The enemy's corps of this wave.</summary>
    public List<CorpsData> CorpsOppDataList { get; } = [];

    /// <summary>The corps of both sides that wait for their time.</summary>
    public List<CorpsData> CorpsDataExtList { get; } = [];

    /// <summary>The ids of the player's corps, place by place; below 1 a place is empty.</summary>
    public List<int> EmbattleDataList { get; } = [];

    /// <summary>The player's waves to come, each like <see cref="EmbattleDataList"/>.</summary>
    public Dictionary<int, List<int>> NextEmBattleDataDic { get; } = [];

    public Ambush? AmbushInfo { get; private set; }

    /// <summary>The traps on the field.</summary>
    public Dictionary<string, CAmbush> AmbushDic { get; } = [];

    /// <summary>Keys of the preload configuration, for the monsters that buildings send.</summary>
    public List<string> DyMonsterPreResList { get; } = [];

    private static ConfigManager Config => InstanceManager.Config;

    private static CorpsDataManager Roster => Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);

    public void UpdateDyMonsterPreResList(string? sKey, int iKey)
    {
        if (iKey != 0)
            DyMonsterPreResList.Add($"Dy{sKey}{iKey}");
        else if (!string.IsNullOrEmpty(sKey))
            DyMonsterPreResList.Add($"Dy{sKey}");
    }

    /// <summary>Forgets what the next wave of a side replaces.</summary>
    public void ClearPreData(int nCamp)
    {
        RemoveTraps();
        AmbushInfo = null;
        CorpsDataExtList.Clear();
        if (nCamp == (int)Camp.Self)
            m_SelfUseWeaponID.Clear();
        else if (nCamp == (int)Camp.Enemy)
            m_EnemyUseWeaponID.Clear();
    }

    /// <summary>Forgets the battle. What was requested and the rules of victory stay, for those who look at its result.</summary>
    public void ClearData()
    {
        ClearPreData(0);
        CorpsDataList.Clear();
        CorpsOppDataList.Clear();
        DyMonsterPreResList.Clear();
        EmbattleDataList.Clear();
        NextEmBattleDataDic.Clear();
        mNextMonsterInfos.Clear();
        survivors.Clear();
        (m_BattleMap, m_BuildingsData, mCurNpcGroupInfo) = (null, null, null);
        (enemyWeapons, enemyLord, m_CurGodId) = (null, null, 0);
        (nextOwnTid, nextOtherTid) = (Own_Tid, Other_Tid);
    }

    /// <summary>Numbers the troops of an army, and gives the next number that is free.</summary>
    internal static uint AssignTroopIds(List<CorpsData> army, uint tid)
    {
        foreach (var corps in army)
            (corps.Tid, tid) = (tid, tid + TidsPerCorps);
        return tid;
    }
}
