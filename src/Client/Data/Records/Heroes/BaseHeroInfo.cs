namespace GameHost;

/// <summary>Configuration of a hero.</summary>
public sealed class BaseHeroInfo
{
    [SourceKey("id")] public int nId;
    [SourceKey("skill")] public int skill;
    [SourceKey("passiveSkill")] public int passiveSkill;
    [SourceKey("bSkill")] public int bSkill;
    [SourceKey("model")] public string? model;

    /// <summary>Model of the hero on dungeon floors.</summary>
    [SourceKey("robotmodel")] public string? robotModel;

    [SourceKey("resourse1")] public string? resourse1;
    [SourceKey("resourse2")] public string? resourse2;
    [SourceKey("resourse3")] public string? resourse3;
    [SourceKey("resourse1Perfabs")] public string? resourse1Perfabs;
    [SourceKey("resourse2Perfabs")] public string? resourse2Perfabs;
    [SourceKey("resourse3Perfabs")] public string? resourse3Perfabs;
}
