namespace GameHost;

/// <summary>Condition under which the ticks of a periodic effect are stronger.</summary>
public enum SequelaeCondition
{
    Nothing = 0,
    ConditionHP = 1,
}
