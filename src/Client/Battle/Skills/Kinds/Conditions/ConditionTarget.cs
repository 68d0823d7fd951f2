namespace GameHost;

/// <summary>On whom the marks of a condition are looked for.</summary>
public enum ConditionTarget
{
    ATK = 0,
    TAG = 1,
    BUF = 2,
}
