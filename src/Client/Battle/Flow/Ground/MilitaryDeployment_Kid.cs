namespace GameHost;

/// <summary>Placement of a deployment slot.</summary>
public sealed class MilitaryDeployment_Kid : BattlefieldPropTransform;
