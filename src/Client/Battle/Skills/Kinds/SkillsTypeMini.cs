namespace GameHost;

/// <summary>Marks the summoning skills of commanders, who cast them only while there is room for more soldiers.</summary>
public enum SkillsTypeMini
{
    Common = 0,
    Summon = 1,
}
