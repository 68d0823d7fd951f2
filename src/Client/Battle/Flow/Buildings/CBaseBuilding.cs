namespace GameHost;

/// <summary>What the attackers of a gate walk to; each who arrives takes some of its health.</summary>
public sealed class CBaseBuilding : CBuilding;
