namespace GameHost;

/// <summary>One frame of an army.</summary>
public sealed class MilitaryDeployment_Kid : BattlefieldPropPlacement;
