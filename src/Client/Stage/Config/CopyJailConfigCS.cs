namespace GameHost;

/// <summary>A time trial that starts at a jail node. Built by the scripts.</summary>
public sealed class CopyJailConfigCS : DungeonTimeTrialConfig
{
    public int copyId;
    public int guideId;
}
