namespace GameHost;

/// <summary>A passive skill. Its results are active while its conditions hold.</summary>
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
    [NeverCloneField] public int _lev;
    [SourceKey("levAnalysis")] public string? _levAnalysis; // level-up text, applied per level
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _evolutionLev;
    [SourceKey("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // level-up text, applied per break
    [SourceKey("starLevAnalysis")] public string? _starLevAnalysis; // level-up text, applied per star
    [SourceKey("desAnalysis")] public string? _desAnalysis; // level-up entries that locate the numbers in the description
    public bool _enable = true;
    [SourceKey("symbolType")] public int _symbolType; // above 0: the amounts of level-ups are factors where possible
}
