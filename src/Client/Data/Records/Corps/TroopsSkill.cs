namespace GameHost;

/// <summary>A skill in a troop's statistics. Created by scripts; the client only copies it.</summary>
public sealed class TroopsSkill()
{
    public int Id;
    public string? Icon;
    public string? Name;
    public int Level;
    public string? Des;
    public int HarmValue;
    public int Defense;
    public int Treatment;
    public string? Effect;

    public TroopsSkill(TroopsSkill other)
        : this()
    {
        Id = other.Id;
        Icon = other.Icon;
        Name = other.Name;
        Level = other.Level;
        Des = other.Des;
        HarmValue = other.HarmValue;
        Defense = other.Defense;
        Treatment = other.Treatment;
        Effect = other.Effect;
    }
}
