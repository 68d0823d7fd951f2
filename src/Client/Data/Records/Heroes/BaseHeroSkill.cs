namespace GameHost;

/// <summary>A skill of a hero; <see cref="affectBattle"/> is the skill it casts in a battle.</summary>
public sealed class BaseHeroSkill
{
    [SourceKey("id", Required = true)] public int nId;
    [SourceKey("type", Required = true)] public int type;
    [SourceKey("benefit", Required = true)] public int benefit;
    [SourceKey("cdt", Required = true)] public int cdt;
    [SourceKey("affectBattle", Required = true)] public int affectBattle;
}
