namespace GameHost;

/// <summary>A condition that must hold for a passive skill to be active.</summary>
public sealed class PassiveConditions
{
    [SourceKey("cid")] public int _cid;
    [SourceKey("pcType")] public int _pcType;
    [SourceKey("compare")] public int _compare;
    [SourceKey("percent")] public float _percent;
    [SourceKey("value")] public int _value;
    [NeverCloneField] public int _lev;
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _starLev;
    [NeverCloneField] public float _time;
    [NeverCloneField] public int _num;
}
