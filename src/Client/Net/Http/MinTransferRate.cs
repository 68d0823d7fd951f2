namespace GameHost;

/// <summary>Minimum rate of downloads that block startup, in bytes per timeout; slower ones are aborted.</summary>
internal static class MinTransferRate
{
    public const int Bytes = 4096;

    public static TimeSpan Timeout { get; set; } = TimeSpan.FromSeconds(10);
}
