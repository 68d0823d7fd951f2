namespace GameHost;

/// <summary>A commander casts a summoning skill only while there is room for more soldiers.</summary>
public enum SkillsTypeMini
{
    Common = 0,
    Summon = 1,
}
