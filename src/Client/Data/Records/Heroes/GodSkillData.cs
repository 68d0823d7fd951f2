namespace GameHost;

/// <summary>A hero's skill, as the screens show it.</summary>
public sealed class GodSkillData
{
    public string Name = "";
    public string Des = "";

    /// <summary>Cooldown.</summary>
    public int CD;
}
