namespace GameHost;

/// <summary>A hero of the configuration.</summary>
public sealed class BaseHeroInfo
{
    [Key("id")] public int nId;
    [Key("skill")] public int skill;
    [Key("passiveSkill")] public int passiveSkill;
    [Key("bSkill")] public int bSkill;
    [Key("model")] public string? model;

    /// <summary>The figure that walks about on the floors of a stage.</summary>
    [Key("robotmodel")] public string? robotModel;

    [Key("resourse1")] public string? resourse1;
    [Key("resourse2")] public string? resourse2;
    [Key("resourse3")] public string? resourse3;
    [Key("resourse1Perfabs")] public string? resourse1Perfabs;
    [Key("resourse2Perfabs")] public string? resourse2Perfabs;
    [Key("resourse3Perfabs")] public string? resourse3Perfabs;
}
