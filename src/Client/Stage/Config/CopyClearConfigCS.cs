namespace GameHost;

/// <summary>A time trial over a whole floor; it shares the floor's id. Built by the scripts.</summary>
public sealed class CopyClearConfigCS : DungeonTimeTrialConfig;
