using Engine;
using ResManager;

namespace GameHost;

/// <summary>Input of a battle: the scripts' request, both armies, the field and the victory condition.</summary>
public sealed partial class BattleResourcesManager
{
    // First troop id of each group of troops. The ids after a troop's own belong to its soldiers.
    public const int Own_Tid = 100000;
    public const int Other_Tid = 200000;
    public const int Sum_Tid = 300000;
    public const int Monster_Tid = 400000;
    public const int ReliefTroop_Tid = 500000;

    /// <summary>Monster group of the current enemy wave.</summary>
    public CopyNpcGroupInfo? mCurNpcGroupInfo;

    /// <summary>Monster groups of the remaining enemy waves, in order.</summary>
    public readonly List<CopyNpcGroupInfo> mNextMonsterInfos = [];

    // Weapon skills of each side, and the id of the player's hero (0 for none).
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

    /// <summary>Colour table to which the field fades after a defeat. Loaded again after all resources were unloaded.</summary>
    public Texture? m_Grey => field.Exists() ? field : field = ResourceLoad.LoadResource<Texture>("Textures/Noir");

    /// <summary>One of <see cref="BattleTypeIds"/>, or another value that only matters to scripts.</summary>
    public int BattleType { get; set; }

    public bool IsTowerDefence => BattleType == BattleTypeIds.TowerDefence;

    public int SpecialBattleID { get; set; }

    /// <summary>Ids of additional passive skills for the enemy's whole army, separated by '|'.</summary>
    public string? InitialSkillID { get; set; }

    /// <summary>Monster group of the first enemy wave.</summary>
    public int MonsterGroupID { get; set; }

    /// <summary>Id of the table with the modifiers for a gap in level or power between the armies.</summary>
    public int DespicableId { get; private set; }

    /// <summary>The server's random number for the next battle. It seeds the fight and is part of the result's signature.</summary>
    public int ServerRandomNum { get; set; }

    /// <summary>The player's corps in the current wave.</summary>
    public List<CorpsData> CorpsDataList { get; } = [];

    /// <summary>The enemy's corps in the current wave.</summary>
    public List<CorpsData> CorpsOppDataList { get; } = [];

    /// <summary>Relief corps of both sides that arrive during the fight.</summary>
    public List<CorpsData> CorpsDataExtList { get; } = [];

    /// <summary>Ids of the player's corps in the order of their slots; below 1 for an empty slot.</summary>
    public List<int> EmbattleDataList { get; } = [];

    /// <summary>The player's remaining waves by index, each in the form of <see cref="EmbattleDataList"/>.</summary>
    public Dictionary<int, List<int>> NextEmBattleDataDic { get; } = [];

    public Ambush? AmbushInfo { get; private set; }

    /// <summary>Traps on the field, by their key.</summary>
    public Dictionary<string, CAmbush> AmbushDic { get; } = [];

    /// <summary>Keys of the preload tables for monsters that buildings spawn.</summary>
    public List<string> DyMonsterPreResList { get; } = [];

    private static ConfigManager Config => InstanceManager.Config;

    private static CorpsDataManager Roster => Facade.AddManager<CorpsDataManager>(ManagerName.CorpsDataManager);

    /// <summary>Adds a preload key for monsters that buildings spawn.</summary>
    public void UpdateDyMonsterPreResList(string? sKey, int iKey)
    {
        if (iKey != 0)
            DyMonsterPreResList.Add($"Dy{sKey}{iKey}");
        else if (!string.IsNullOrEmpty(sKey))
            DyMonsterPreResList.Add($"Dy{sKey}");
    }

    /// <summary>Clears everything that the next wave of a side replaces.</summary>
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

    /// <summary>Clears the battle. The request and the victory condition stay available for its result.</summary>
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
        m_BattleMap = null;
        m_BuildingsData = null;
        mCurNpcGroupInfo = null;
        enemyWeapons = null;
        enemyLord = null;
        m_CurGodId = 0;
        (nextOwnTid, nextOtherTid) = (Own_Tid, Other_Tid);
    }

    /// <summary>
    /// Assigns troop ids to the corps of an army, starting at <paramref name="tid"/>.
    /// Each corps reserves several ids, for its soldiers. Returns the next free id.
    /// </summary>
    internal static uint AssignTroopIds(List<CorpsData> army, uint tid)
    {
        foreach (var corps in army)
            (corps.Tid, tid) = (tid, tid + TidsPerCorps);
        return tid;
    }
}
