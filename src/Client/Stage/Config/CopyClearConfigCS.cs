namespace GameHost;

/// <summary>A timed run over a whole floor; it shares the floor's id. Built by the scripts.</summary>
public sealed class CopyClearConfigCS : TimeTrialConfig;
