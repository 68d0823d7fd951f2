namespace GameHost;

/// <summary>The probability of a critical hit and the damage that it adds.</summary>
public sealed class CritInfo
{
    [RecordFieldKey("probability")] public float _probability;
    [RecordFieldKey("percent")] public int _percent;
    [RecordFieldKey("value")] public int _value;
}
