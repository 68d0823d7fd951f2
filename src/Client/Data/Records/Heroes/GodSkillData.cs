namespace GameHost;

/// <summary>A hero's skill, for display.</summary>
public sealed class GodSkillData
{
    public string Name = "";
    public string Des = "";

    public int CD;
}
