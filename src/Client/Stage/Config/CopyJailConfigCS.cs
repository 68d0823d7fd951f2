namespace GameHost;

/// <summary>A timed run that starts at a jail node. Built by the scripts.</summary>
public sealed class CopyJailConfigCS : TimeTrialConfig
{
    public int copyId;
    public int guideId;
}
