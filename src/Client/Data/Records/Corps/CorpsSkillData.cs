namespace GameHost;

/// <summary>Name and description of a skill, as the screens show them.</summary>
public sealed class CorpsSkillData
{
    public int BaseId;
    public string Name = "";
    public string Des = "";
}
