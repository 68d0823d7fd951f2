namespace GameHost;

/// <summary>Configuration of a hero's skill; <see cref="affectBattle"/> is the id of the skill cast in battles.</summary>
public sealed class BaseHeroSkill
{
    [RecordFieldKey("id", Required = true)] public int nId;
    [RecordFieldKey("type", Required = true)] public int type;
    [RecordFieldKey("benefit", Required = true)] public int benefit;
    [RecordFieldKey("cdt", Required = true)] public int cdt;
    [RecordFieldKey("affectBattle", Required = true)] public int affectBattle;
}
