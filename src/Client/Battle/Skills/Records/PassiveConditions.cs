namespace GameHost;

/// <summary>A condition that must hold for a passive skill to be active.</summary>
public sealed class PassiveConditions
{
    [RecordFieldKey("cid")] public int _cid;
    [RecordFieldKey("pcType")] public int _pcType;
    [RecordFieldKey("compare")] public int _compare;
    [RecordFieldKey("percent")] public float _percent;
    [RecordFieldKey("value")] public int _value;
    [NeverCloneField] public int _lev;
    [NeverCloneField] public int _intensifyLev;
    [NeverCloneField] public int _starLev;
    [NeverCloneField] public float _time;
    [NeverCloneField] public int _num;
}
