namespace GameHost;

/// <summary>Morale constants.</summary>
public static class Constant
{
    /// <summary>Skill for morale 0. The skills for the other levels follow it.</summary>
    public const int MoraleID = 50020000;

    /// <summary>Number of levels besides 0, half of them positive and half negative.</summary>
    public const int MoraleCount = 40;

    /// <summary>Battle time in seconds after which the lasting morale is doubled.</summary>
    public const float MoraleTime = 60f;
}
