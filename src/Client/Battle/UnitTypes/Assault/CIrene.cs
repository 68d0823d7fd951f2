namespace GameHost;

/// <summary>A self-booster and nothing more: what sets this kind apart is in its skills.</summary>
public sealed class CIrene : SelfBuffingAttacker;
