namespace GameHost;

/// <summary>A chance of a critical hit and what it then adds.</summary>
public sealed class CritInfo
{
    [SourceKey("probability")] public float _probability;
    [SourceKey("percent")] public int _percent;
    [SourceKey("value")] public int _value;
}
