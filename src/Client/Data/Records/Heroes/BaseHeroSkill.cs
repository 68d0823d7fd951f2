namespace GameHost;

/// <summary>Configuration of a hero's skill; <see cref="affectBattle"/> is the id of the skill cast in battles.</summary>
public sealed class BaseHeroSkill
{
    [SourceKey("id", Required = true)] public int nId;
    [SourceKey("type", Required = true)] public int type;
    [SourceKey("benefit", Required = true)] public int benefit;
    [SourceKey("cdt", Required = true)] public int cdt;
    [SourceKey("affectBattle", Required = true)] public int affectBattle;
}
