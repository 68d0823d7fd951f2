namespace GameHost;

/// <summary>Marks summoning skills, which soldiers and commanders cast only while there is room for more soldiers.</summary>
public enum SkillsTypeMini
{
    Common = 0,
    Summon = 1,
}
