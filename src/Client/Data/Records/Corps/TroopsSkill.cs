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
        (Id, Icon, Name, Level, Des) = (other.Id, other.Icon, other.Name, other.Level, other.Des);
        (HarmValue, Defense, Treatment, Effect) = (other.HarmValue, other.Defense, other.Treatment, other.Effect);
    }
}
