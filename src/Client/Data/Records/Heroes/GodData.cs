namespace GameHost;

/// <summary>A hero owned by the player.</summary>
public sealed class GodData
{
    public int MainSkillLv;
    public int GodId;

    /// <summary>Id of the skill that the hero casts in battles.</summary>
    public int Skill;

    public int passiveSkill;
}
