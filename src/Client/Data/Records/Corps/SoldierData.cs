namespace GameHost;

/// <summary>A type of soldier owned by the player, with the levels of its eight skills.</summary>
public sealed class SoldierData
{
    [SourceKey("id")] public int SoldierId;
    [SourceKey("ownerId")] public int OwnerId;
    [SourceKey("baseId")] public int BaseId;
    [SourceKey("skill1Lv")] public int Skill_1;
    [SourceKey("skill2Lv")] public int Skill_2;
    [SourceKey("skill3Lv")] public int Skill_3;
    [SourceKey("skill4Lv")] public int Skill_4;
    [SourceKey("skill5Lv")] public int Skill_5;
    [SourceKey("skill6Lv")] public int Skill_6;
    [SourceKey("skill7Lv")] public int Skill_7;
    [SourceKey("skill8Lv")] public int Skill_8;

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
