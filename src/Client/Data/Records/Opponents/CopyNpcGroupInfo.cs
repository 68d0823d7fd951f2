namespace GameHost;

/// <summary>A monster group: its corps by slot, their strength, and the settings of the battle against them.</summary>
public sealed class CopyNpcGroupInfo
{
    public const int Slots = 12;

    [SourceKey("id")] public int _groupid;

    /// <summary>Aura effects by slot; null if the group has none.</summary>
    public string[]? auraPaths;

    /// <summary>Groups of the following waves; null if there are none.</summary>
    public int[]? nextMonsters;

    // By slot, 1 to 12. A corps id of 0 means an empty slot.
    public Dictionary<int, int> MonsIdDic = [];
    public Dictionary<int, int> LvDic = [];
    public Dictionary<int, int> StarDic = [];
    public Dictionary<int, int> QualityDic = [];

    [SourceKey("bossPos")] public int bossPos;
    [SourceKey("bosshp")] public int bosshp;
    [SourceKey("atkParam")] public float atkParam;
    [SourceKey("defParam")] public float defParam;
    [SourceKey("mdefParam")] public float mdefParam;
    [SourceKey("hpParam")] public float hpParam;
    [SourceKey("bossparam")] public float bossparam;
    [SourceKey("atkBossParam")] public float atkBossParam;
    [SourceKey("defBossParam")] public float defBossParam;
    [SourceKey("mdefBossParam")] public float mdefBossMdefParam;
    [SourceKey("skillLock")] public int skillLock;
    [SourceKey("skillLv")] public int skillLv;
    [SourceKey("skillIntensive")] public int skillIntensive;
    [SourceKey("weapon1")] public int weapon1;
    [SourceKey("weapon1Lv")] public int weapon1Lv;
    [SourceKey("weapon2")] public int weapon2;
    [SourceKey("weapon2Lv")] public int weapon2Lv;
    [SourceKey("weapon3")] public int weapon3;
    [SourceKey("weapon3Lv")] public int weapon3Lv;
    [SourceKey("weapon4")] public int weapon4;
    [SourceKey("weapon4Lv")] public int weapon4Lv;
    [SourceKey("battleLv")] public int battleLv;
    public int linkSkillLv;

    /// <summary>Id of the deployment that positions the frames on the battlefield.</summary>
    [SourceKey("tdot")] public int tdot;

    [SourceKey("ambush")] public int ambush;
    [SourceKey("mapid")] public int mapid;
    [SourceKey("conditions")] public int condition;
    [SourceKey("knowledge")] public float knowledge;
    [SourceKey("intelligence")] public float intelligence;
    [SourceKey("reliefTroops")] public int reliefTroops;
    [SourceKey("despise")] public int despicableId;
    [SourceKey("battleTalkId")] public int battleTalkId;

    /// <summary>Level of the enemy commander.</summary>
    [SourceKey("roleLv")] public int roleLv;

    [SourceKey("crit")] public int crit;
    [SourceKey("critDefense")] public int critDefense;
    [SourceKey("doge")] public int doge;
    [SourceKey("hit")] public int hit;

    // Seconds before the soldiers of each side start to act.
    public float selfDelayAI;
    public float enemyDelayAI;
}
