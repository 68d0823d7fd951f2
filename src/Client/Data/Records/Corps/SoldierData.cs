namespace GameHost;

/// <summary>A type of soldier owned by the player, with the levels of its eight skills.</summary>
public sealed class SoldierData
{
    [RecordFieldKey("id")] public int SoldierId;
    [RecordFieldKey("ownerId")] public int OwnerId;
    [RecordFieldKey("baseId")] public int BaseId;
    [RecordFieldKey("skill1Lv")] public int Skill_1;
    [RecordFieldKey("skill2Lv")] public int Skill_2;
    [RecordFieldKey("skill3Lv")] public int Skill_3;
    [RecordFieldKey("skill4Lv")] public int Skill_4;
    [RecordFieldKey("skill5Lv")] public int Skill_5;
    [RecordFieldKey("skill6Lv")] public int Skill_6;
    [RecordFieldKey("skill7Lv")] public int Skill_7;
    [RecordFieldKey("skill8Lv")] public int Skill_8;

    // Unused here; kept for scripts.
    public int PassivitySkill_1;
    public int PassivitySkill_2;
    public string? PassivitySkill_3;
    public string? Hp;
    public string? Atk;
    public string? Mp;
    public string? Def;

    /// <summary>Returns the level of one of the soldier's skills, numbered from 1 to 8. Any other number returns 0.</summary>
    public int SkillLevel(int skill) => skill switch
    {
        1 => Skill_1,
        2 => Skill_2,
        3 => Skill_3,
        4 => Skill_4,
        5 => Skill_5,
        6 => Skill_6,
        7 => Skill_7,
        8 => Skill_8,
        _ => 0,
    };
}
