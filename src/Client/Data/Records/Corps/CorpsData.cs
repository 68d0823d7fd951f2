namespace GameHost;

/// <summary>A corps: a troop of up to five types of soldier, reported by the server or created for a stage.</summary>
public sealed class CorpsData
{
    public const int Skills = 8;
    public const int SoldierSlots = 5;

    [RecordFieldKey("id")] public int CorpsId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("baseId")] public int BaseId;
    [RecordFieldKey("lv")] public int Lv;
    [RecordFieldKey("star")] public int Star;
    [RecordFieldKey("exp")] public int Exp;
    public int Soldier_1;
    public int Soldier_2;
    public int Soldier_3;
    public int Soldier_4;
    public int Soldier_5;
    [RecordFieldKey("pieceTimes")] public int PieceTimes;
    [RecordFieldKey("equip1")] public int Equip1;
    [RecordFieldKey("equip2")] public int Equip2;
    [RecordFieldKey("equip3")] public int Equip3;
    [RecordFieldKey("equip4")] public int Equip4;
    [RecordFieldKey("quality")] public int Quality;
    [RecordFieldKey("litStar")] public int litStar;
    [RecordFieldKey("advLv")] public int advLv;
    [RecordFieldKey("advExp")] public int advExp;
    [RecordFieldKey("power")] public int power;
    [RecordFieldKey("soulHeart1")] public int soulHeart1;
    [RecordFieldKey("soulHeart2")] public int soulHeart2;
    [RecordFieldKey("soulHeart3")] public int soulHeart3;
    [RecordFieldKey("soulHeart4")] public int soulHeart4;
    [RecordFieldKey("soulHeart5")] public int soulHeart5;
    [RecordFieldKey("soulHeart6")] public int soulHeart6;
    [RecordFieldKey("raceScore")] public int raceScore;
    [RecordFieldKey("actionQueueId")] public int actionQueueId;

    // Stars of the eight skills: the star reported by the server plus 1; 0 means none.
    public int SkillStar1;
    public int SkillStar2;
    public int SkillStar3;
    public int SkillStar4;
    public int SkillStar5;
    public int SkillStar6;
    public int SkillStar7;
    public int SkillStar8;

    // Level, experience and advancement before the last change, for screens that show both values.
    public int OldLv;
    public int OldExp;
    public int oldAdvLv;

    /// <summary>Id of the troop in the battle.</summary>
    public uint Tid;

    /// <summary>Formation slot, 1 to 12.</summary>
    public int PlaceID;

    /// <summary>Line-up mark set by scripts; 0 for corps received from the server.</summary>
    public int Formation;

    public bool DoBattle;
    public bool Enable;
    public bool Loadeded;

    /// <summary>Aura effect of a corps in a stage.</summary>
    public string? AuraPath;

    /// <summary>Modifiers of the stage's monster group; null for the player's corps.</summary>
    public BaseMonsterFormationData? baseMonsterFormationData;

    public int _skill_1_Value;
    public int _skill_2_Value;
    public int _skill_3_Value;
    public int _skill_4_Value;
    public int _skill_5_Value;
    public int _skill_6_Value;
    public int _skill_7_Value;
    public int _skill_8_Value;
    public int soulHeart1Lv;
    public int soulHeart2Lv;
    public int soulHeart3Lv;

    public CorpsData()
    {
    }

    /// <summary>Creates the corps that a monster group defines for one of its slots.</summary>
    public CorpsData(int nBaseId, uint nTid, int nPlaceID, CopyNpcGroupInfo nCopyNpcGroupInfo)
    {
        BaseId = nBaseId;
        Tid = nTid;
        PlaceID = nPlaceID;
        DoBattle = true;
        Enable = true;
        Loadeded = true;
        Star = nCopyNpcGroupInfo.StarDic[PlaceID];
        Lv = nCopyNpcGroupInfo.LvDic[PlaceID];
        Quality = nCopyNpcGroupInfo.QualityDic[PlaceID];
        baseMonsterFormationData = new BaseMonsterFormationData(nCopyNpcGroupInfo);
        if (nCopyNpcGroupInfo.auraPaths is { } auras && PlaceID >= 1 && PlaceID <= auras.Length)
            AuraPath = auras[PlaceID - 1];
        SetSkillsLv(baseMonsterFormationData.skillLock, baseMonsterFormationData.skillLv);
    }

    /// <summary>
    /// Returns a reference to the level of one of the corps's skills, by which the level can also be changed. Skills are numbered from 1 to
    /// 8; any other number throws.
    /// </summary>
    public ref int SkillLevel(int skill)
    {
        switch (skill)
        {
            case 1: return ref _skill_1_Value;
            case 2: return ref _skill_2_Value;
            case 3: return ref _skill_3_Value;
            case 4: return ref _skill_4_Value;
            case 5: return ref _skill_5_Value;
            case 6: return ref _skill_6_Value;
            case 7: return ref _skill_7_Value;
            case 8: return ref _skill_8_Value;
            default: throw new ArgumentOutOfRangeException(nameof(skill), skill, "The skill number must be 1 to 8.");
        }
    }

    /// <summary>
    /// Returns a reference to the star rank of one of the corps's skills, by which the rank can also be changed. Skills are numbered from 1
    /// to 8; any other number throws.
    /// </summary>
    public ref int SkillStar(int skill)
    {
        switch (skill)
        {
            case 1: return ref SkillStar1;
            case 2: return ref SkillStar2;
            case 3: return ref SkillStar3;
            case 4: return ref SkillStar4;
            case 5: return ref SkillStar5;
            case 6: return ref SkillStar6;
            case 7: return ref SkillStar7;
            case 8: return ref SkillStar8;
            default: throw new ArgumentOutOfRangeException(nameof(skill), skill, "The skill number must be 1 to 8.");
        }
    }

    /// <summary>Sets the level of all skills below <paramref name="index"/>: 3 sets skills 1 and 2.</summary>
    public void SetSkillsLv(int index, int skillLv)
    {
        for (var skill = 1; skill < index && skill <= Skills; skill++)
            SkillLevel(skill) = skillLv;
    }

    /// <summary>Returns the level for a slot of the skill tree. The basic skill and skill 5 always have level 1.</summary>
    public int GetSkillLv(int index) => index switch
    {
        0 or 5 => 1,
        >= 1 and <= 8 => SkillLevel(index),
        9 => soulHeart1Lv,
        10 => soulHeart2Lv,
        11 => soulHeart3Lv,
        _ => 0,
    };

    /// <summary>Soldier record id in a slot, 1 to 5.</summary>
    public ref int Soldier(int slot)
    {
        switch (slot)
        {
            case 1: return ref Soldier_1;
            case 2: return ref Soldier_2;
            case 3: return ref Soldier_3;
            case 4: return ref Soldier_4;
            case 5: return ref Soldier_5;
            default: throw new ArgumentOutOfRangeException(nameof(slot), slot, "The soldier slot must be 1 to 5.");
        }
    }
}
