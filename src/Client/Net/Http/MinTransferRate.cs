namespace GameHost;

/// <summary>How slowly what the start of the game waits for may come: so many bytes in so much time, or it is given up.</summary>
internal static class MinTransferRate
{
    public const int Bytes = 4096;

    public static TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(10);
}
