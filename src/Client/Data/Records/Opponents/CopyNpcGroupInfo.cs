namespace GameHost;

/// <summary>A group of monsters: who stands in which slot, how strong they are, and the battle they are met in.</summary>
public sealed class CopyNpcGroupInfo
{
    /// <summary>A group has twelve slots.</summary>
    public const int Slots = 12;

    [Key("id")] public int _groupid;

    /// <summary>Aura effects, slot by slot; null when the group has none.</summary>
    public string[]? auraPaths;

    /// <summary>Groups that follow in the next waves; null when there are none.</summary>
    public int[]? nextMonsters;

    // By slot, 1 to 12; a corps id of 0 leaves a slot empty.
    public Dictionary<int, int> MonsIdDic = [];
    public Dictionary<int, int> LvDic = [];
    public Dictionary<int, int> StarDic = [];
    public Dictionary<int, int> QualityDic = [];

    [Key("bossPos")] public int bossPos;
    [Key("bosshp")] public int bosshp;
    [Key("atkParam")] public float atkParam;
    [Key("defParam")] public float defParam;
    [Key("mdefParam")] public float mdefParam;
    [Key("hpParam")] public float hpParam;
    [Key("bossparam")] public float bossparam;
    [Key("atkBossParam")] public float atkBossParam;
    [Key("defBossParam")] public float defBossParam;
    [Key("mdefBossParam")] public float mdefBossMdefParam;
    [Key("skillLock")] public int skillLock;
    [Key("skillLv")] public int skillLv;
    [Key("skillIntensive")] public int skillIntensive;
    [Key("weapon1")] public int weapon1;
    [Key("weapon1Lv")] public int weapon1Lv;
    [Key("weapon2")] public int weapon2;
    [Key("weapon2Lv")] public int weapon2Lv;
    [Key("weapon3")] public int weapon3;
    [Key("weapon3Lv")] public int weapon3Lv;
    [Key("weapon4")] public int weapon4;
    [Key("weapon4Lv")] public int weapon4Lv;
    [Key("battleLv")] public int battleLv;
    public int linkSkillLv;

    /// <summary>How the battlefield's frames are placed.</summary>
    [Key("tdot")] public int tdot;

    [Key("ambush")] public int ambush;
    [Key("mapid")] public int mapid;
    [Key("conditions")] public int condition;
    [Key("knowledge")] public float knowledge;
    [Key("intelligence")] public float intelligence;
    [Key("reliefTroops")] public int reliefTroops;
    [Key("despise")] public int despicableId;
    [Key("battleTalkId")] public int battleTalkId;

    /// <summary>Level of the enemy's commander.</summary>
    [Key("roleLv")] public int roleLv;

    [Key("crit")] public int crit;
    [Key("critDefense")] public int critDefense;
    [Key("doge")] public int doge;
    [Key("hit")] public int hit;

    // Seconds before the soldiers of a side begin to act.
    public float selfDelayAI;
    public float enemyDelayAI;
}
