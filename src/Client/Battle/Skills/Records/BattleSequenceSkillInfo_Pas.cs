namespace GameHost;

/// <summary>A skill that works by itself: its results hold while its conditions do.</summary>
public sealed class BattleSequenceSkillInfo_Pas
{
    [SourceKey("psid", Required = true)] public int _psid;
    [SourceKey("utype")] public int _utype; // SkillsType
    [SourceKey("name")] public string? _name;
    [SourceKey("des")] public string? _des;
    [SourceKey("effectMode")] public string? _effectMode;
    [SourceKey("effectPath")] public string? _effectPath;
    [SourceKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    public List<PassiveConditions>? _passiveConditionsList;
    public List<PassiveResults>? _passiveResultsList;
    [SourceKey("skills_auto_location")] public int _skills_auto_location;
    [SourceKey("useTimes")] public int _useTimes;
    [SourceKey("assignmented_by_fighting")] public int _assignmented_by_fighting;
    [SourceKey("influenced")] public int _influenced;
    [NotCopied] public int _lev;
    [SourceKey("levAnalysis")] public string? _levAnalysis; // what a level adds
    [NotCopied] public int _intensifyLev;
    [NotCopied] public int _evolutionLev;
    [SourceKey("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // what a break adds
    [SourceKey("starLevAnalysis")] public string? _starLevAnalysis; // what a star adds
    [SourceKey("desAnalysis")] public string? _desAnalysis; // the numbers of the description
    public bool _enable = true;
    [SourceKey("symbolType")] public int _symbolType; // above 0 the levels multiply where they can
}
