namespace GameHost;

/// <summary>A chance of a critical hit and what it then adds.</summary>
public sealed class CritInfo
{
    [Key("probability")] public float _probability;
    [Key("percent")] public int _percent;
    [Key("value")] public int _value;
}
