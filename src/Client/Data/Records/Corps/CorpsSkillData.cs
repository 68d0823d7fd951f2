namespace GameHost;

/// <summary>Name and description of a skill, for display.</summary>
public sealed class CorpsSkillData
{
    public int BaseId;
    public string Name = "";
    public string Des = "";
}
