namespace GameHost;

/// <summary>One hero of the player.</summary>
public sealed class GodData
{
    public int MainSkillLv;
    public int GodId;

    /// <summary>What it casts in a battle.</summary>
    public int Skill;

    public int passiveSkill;
}
