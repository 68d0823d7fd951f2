namespace GameHost;

/// <summary>A skill that works by itself: its results hold while its conditions do.</summary>
public sealed class BattleSequenceSkillInfo_Pas
{
    [Key("psid", Required = true)] public int _psid;
    [Key("utype")] public int _utype; // SkillsType
    [Key("name")] public string? _name;
    [Key("des")] public string? _des;
    [Key("effectMode")] public string? _effectMode;
    [Key("effectPath")] public string? _effectPath;
    [Key("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    public List<PassiveConditions>? _passiveConditionsList;
    public List<PassiveResults>? _passiveResultsList;
    [Key("skills_auto_location")] public int _skills_auto_location;
    [Key("useTimes")] public int _useTimes;
    [Key("assignmented_by_fighting")] public int _assignmented_by_fighting;
    [Key("influenced")] public int _influenced;
    [Own] public int _lev;
    [Key("levAnalysis")] public string? _levAnalysis; // what a level adds
    [Own] public int _intensifyLev;
    [Own] public int _evolutionLev;
    [Key("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // what a break adds
    [Key("starLevAnalysis")] public string? _starLevAnalysis; // what a star adds
    [Key("desAnalysis")] public string? _desAnalysis; // the numbers of the description
    public bool _enable = true;
    [Key("symbolType")] public int _symbolType; // above 0 the levels multiply where they can
}
