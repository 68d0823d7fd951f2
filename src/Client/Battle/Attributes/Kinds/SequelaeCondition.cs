namespace GameHost;

/// <summary>When a lasting effect ticks harder.</summary>
public enum SequelaeCondition
{
    Nothing = 0,
    ConditionHP = 1,
}
