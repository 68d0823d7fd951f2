namespace Bench;

/// <summary>The result of one fight of a <see cref="GameRoute"/>.</summary>
/// <param name="Part">The floor, such as "2", or the challenge, such as "arena after 2".</param>
/// <param name="Army">Summary of the player's corps and weapons at that time.</param>
/// <param name="Enemy">The enemy's strength in percent of the player's, as the screens show it before the fight; 0 if they don't.</param>
/// <param name="Margin">As returned by <see cref="SimulatedPlayer.Fight"/>.</param>
/// <param name="Earned">All coins that the player has received so far.</param>
/// <param name="FurtherFights">Number of fights since the first defeat by the enemy that blocks the player; 0 if none does.</param>
/// <param name="ComparisonMargins">Margins of the same fight in the variants
/// of <see cref="CastingComparison.All"/>; empty if not tried.</param>
internal sealed record FightResult(
    string Part, string Name, string Army, int Enemy, float Margin, int Earned, int Unspent, int FurtherFights,
    float[] ComparisonMargins);
