namespace GameHost;

/// <summary>A run over a whole floor, whose id it has. Built by the scripts.</summary>
public sealed class CopyClearConfigCS : TimedRunConfig;
