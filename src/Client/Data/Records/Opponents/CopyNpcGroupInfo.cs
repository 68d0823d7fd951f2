namespace GameHost;

/// <summary>A monster group: its corps by slot, their strength, and the settings of the battle against them.</summary>
public sealed class CopyNpcGroupInfo
{
    public const int Slots = 12;

    [RecordFieldKey("id")] public int _groupid;

    /// <summary>Aura effects by slot; null if the group has none.</summary>
    public string[]? auraPaths;

    /// <summary>Groups of the following waves; null if there are none.</summary>
    public int[]? nextMonsters;

    // By slot, 1 to 12. A corps id of 0 means an empty slot.
    public Dictionary<int, int> MonsIdDic = [];
    public Dictionary<int, int> LvDic = [];
    public Dictionary<int, int> StarDic = [];
    public Dictionary<int, int> QualityDic = [];

    [RecordFieldKey("bossPos")] public int bossPos;
    [RecordFieldKey("bosshp")] public int bosshp;
    [RecordFieldKey("atkParam")] public float atkParam;
    [RecordFieldKey("defParam")] public float defParam;
    [RecordFieldKey("mdefParam")] public float mdefParam;
    [RecordFieldKey("hpParam")] public float hpParam;
    [RecordFieldKey("bossparam")] public float bossparam;
    [RecordFieldKey("atkBossParam")] public float atkBossParam;
    [RecordFieldKey("defBossParam")] public float defBossParam;
    [RecordFieldKey("mdefBossParam")] public float mdefBossMdefParam;
    [RecordFieldKey("skillLock")] public int skillLock;
    [RecordFieldKey("skillLv")] public int skillLv;
    [RecordFieldKey("skillIntensive")] public int skillIntensive;
    [RecordFieldKey("weapon1")] public int weapon1;
    [RecordFieldKey("weapon1Lv")] public int weapon1Lv;
    [RecordFieldKey("weapon2")] public int weapon2;
    [RecordFieldKey("weapon2Lv")] public int weapon2Lv;
    [RecordFieldKey("weapon3")] public int weapon3;
    [RecordFieldKey("weapon3Lv")] public int weapon3Lv;
    [RecordFieldKey("weapon4")] public int weapon4;
    [RecordFieldKey("weapon4Lv")] public int weapon4Lv;
    [RecordFieldKey("battleLv")] public int battleLv;
    public int linkSkillLv;

    /// <summary>Id of the deployment that positions the frames on the battlefield.</summary>
    [RecordFieldKey("tdot")] public int tdot;

    [RecordFieldKey("ambush")] public int ambush;
    [RecordFieldKey("mapid")] public int mapid;
    [RecordFieldKey("conditions")] public int condition;
    [RecordFieldKey("knowledge")] public float knowledge;
    [RecordFieldKey("intelligence")] public float intelligence;
    [RecordFieldKey("reliefTroops")] public int reliefTroops;
    [RecordFieldKey("despise")] public int despicableId;
    [RecordFieldKey("battleTalkId")] public int battleTalkId;

    /// <summary>Level of the enemy commander.</summary>
    [RecordFieldKey("roleLv")] public int roleLv;

    [RecordFieldKey("crit")] public int crit;
    [RecordFieldKey("critDefense")] public int critDefense;
    [RecordFieldKey("doge")] public int doge;
    [RecordFieldKey("hit")] public int hit;

    // Seconds before the soldiers of each side start to act.
    public float selfDelayAI;
    public float enemyDelayAI;
}
