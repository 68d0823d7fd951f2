namespace GameHost;

/// <summary>A skill in a troop's statistics. Always made from an existing one.</summary>
public sealed class TroopsSkill(TroopsSkill other)
{
    public int Id = other.Id;
    public string? Icon = other.Icon;
    public string? Name = other.Name;
    public int Level = other.Level;
    public string? Des = other.Des;
    public int HarmValue = other.HarmValue;
    public int Defense = other.Defense;
    public int Treatment = other.Treatment;
    public string? Effect = other.Effect;
}
