namespace GameHost;

/// <summary>A condition that must hold for a passive skill to be active.</summary>
public sealed class PassiveConditions
{
    [SourceKey("cid")] public int _cid;
    [SourceKey("pcType")] public int _pcType;
    [SourceKey("compare")] public int _compare;
    [SourceKey("percent")] public float _percent;
    [SourceKey("value")] public int _value;
    [NotCopied] public int _lev;
    [NotCopied] public int _intensifyLev;
    [NotCopied] public int _starLev;
    [NotCopied] public float _time;
    [NotCopied] public int _num;
}
