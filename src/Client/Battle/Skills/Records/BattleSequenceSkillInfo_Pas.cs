namespace GameHost;

/// <summary>A passive skill. Its results are active while its conditions hold.</summary>
public sealed class BattleSequenceSkillInfo_Pas
{
    [RecordFieldKey("psid", Required = true)] public int _psid;
    [RecordFieldKey("utype")] public int _utype; // SkillsType
    [RecordFieldKey("name")] public string? _name;
    [RecordFieldKey("des")] public string? _des;
    [RecordFieldKey("effectMode")] public string? _effectMode;
    [RecordFieldKey("effectPath")] public string? _effectPath;
    [RecordFieldKey("effectBind")] public int _effectBind; // ROLE_EFFECT_BIND
    public List<PassiveConditions>? _passiveConditionsList;
    public List<PassiveResults>? _passiveResultsList;
    [RecordFieldKey("skills_auto_location")] public int _skills_auto_location;
    [RecordFieldKey("useTimes")] public int _useTimes;
    [RecordFieldKey("assignmented_by_fighting")] public int _assignmented_by_fighting;
    [RecordFieldKey("influenced")] public int _influenced;
    [NeverCloneField] public int _lev;
    [RecordFieldKey("levAnalysis")] public string? _levAnalysis; // level-up text, applied per level
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _evolutionLev;
    [RecordFieldKey("intensifyLevAnalysis")] public string? _intensifyLevAnalysis; // level-up text, applied per break
    [RecordFieldKey("starLevAnalysis")] public string? _starLevAnalysis; // level-up text, applied per star
    [RecordFieldKey("desAnalysis")] public string? _desAnalysis; // level-up entries that locate the numbers in the description
    public bool _enable = true;
    [RecordFieldKey("symbolType")] public int _symbolType; // above 0: the amounts of level-ups are factors where possible
}
