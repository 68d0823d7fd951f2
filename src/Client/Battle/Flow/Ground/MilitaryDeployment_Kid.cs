namespace GameHost;

/// <summary>Placement of a deployment frame.</summary>
public sealed class MilitaryDeployment_Kid : BattlefieldPropPlacement;
