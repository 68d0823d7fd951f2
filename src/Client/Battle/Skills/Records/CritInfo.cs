namespace GameHost;

/// <summary>The probability of a critical hit and the damage that it adds.</summary>
public sealed class CritInfo
{
    [SourceKey("probability")] public float _probability;
    [SourceKey("percent")] public int _percent;
    [SourceKey("value")] public int _value;
}
