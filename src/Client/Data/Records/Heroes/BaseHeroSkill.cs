namespace GameHost;

/// <summary>A skill of a hero; <see cref="affectBattle"/> is the skill it casts in a battle.</summary>
public sealed class BaseHeroSkill
{
    [Key("id", Required = true)] public int nId;
    [Key("type", Required = true)] public int type;
    [Key("benefit", Required = true)] public int benefit;
    [Key("cdt", Required = true)] public int cdt;
    [Key("affectBattle", Required = true)] public int affectBattle;
}
