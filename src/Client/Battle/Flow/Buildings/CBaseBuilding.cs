namespace GameHost;

/// <summary>The player's gate in a tower defence battle. Attackers walk to it, and each arrival reduces its health.</summary>
public sealed class CBaseBuilding : CBuilding;
