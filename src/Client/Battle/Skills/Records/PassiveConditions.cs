namespace GameHost;

/// <summary>What must hold for a passive skill to work.</summary>
public sealed class PassiveConditions
{
    [Key("cid")] public int _cid;
    [Key("pcType")] public int _pcType;
    [Key("compare")] public int _compare;
    [Key("percent")] public float _percent;
    [Key("value")] public int _value;
    [Own] public int _lev;
    [Own] public int _intensifyLev;
    [Own] public int _starLev;
    [Own] public float _time;
    [Own] public int _num;
}
