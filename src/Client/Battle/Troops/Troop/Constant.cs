namespace GameHost;

/// <summary>The numbers of morale.</summary>
public static class Constant
{
    /// <summary>The skill of morale 0; those of the other levels follow it.</summary>
    public const int MoraleID = 50020000;

    /// <summary>Levels beside 0, half of them above and half below.</summary>
    public const int MoraleCount = 40;

    /// <summary>Seconds of battle after which lasting morale counts twice.</summary>
    public const float MoraleTime = 60f;
}
